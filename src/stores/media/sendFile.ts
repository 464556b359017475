type Progress = (percent: number | null) => void;

/** Uploads a local file to a signed URL. */
export async function sendFile(
  uri: string,
  type: string | null,
  url: string,
  onProgress: Progress,
): Promise<void> {
  const file = await exchange('GET', uri, (request) => (request.responseType = 'blob'));
  await exchange(
    'PUT',
    url,
    (request) => {
      if (type) request.setRequestHeader('Content-Type', type);
      request.upload.onprogress = ({ lengthComputable, loaded, total }) =>
        onProgress(lengthComputable && total ? Math.round((loaded / total) * 100) : null);
    },
    file,
  );
}

/** Uses XMLHttpRequest, because `fetch` reports no progress and cannot read local files on Android. */
function exchange(
  method: string,
  url: string,
  prepare: (request: XMLHttpRequest) => void,
  body?: Blob,
): Promise<Blob> {
  return new Promise((resolve, reject) => {
    const request = new XMLHttpRequest();
    const fail = () => reject(new Error(`${method} of a picture failed (${request.status})`));
    request.open(method, url);
    prepare(request);
    // Reading a local file gives status 0.
    request.onload = () => (request.status < 300 ? resolve(request.response) : fail());
    request.onerror = fail;
    request.onabort = fail;
    request.ontimeout = fail;
    request.send(body);
  });
}
