type Progress = (percent: number | null) => void;

/** For how many milliseconds nothing may arrive. Several photos can share a slow network, so their time has no limit. */
const STALLED = 60_000;

/** Uploads a local file to a signed URL. */
export async function sendFile(
  uri: string,
  type: string | null,
  url: string,
  onProgress: Progress,
): Promise<void> {
  const file = await exchange('GET', uri, (request) => (request.responseType = 'blob'));
  let timer: ReturnType<typeof setTimeout> | undefined;
  await exchange(
    'PUT',
    url,
    (request) => {
      const watch = () => {
        clearTimeout(timer);
        timer = setTimeout(() => request.abort(), STALLED);
      };
      watch();
      if (type) request.setRequestHeader('Content-Type', type);
      request.upload.onprogress = ({ lengthComputable, loaded, total }) => {
        watch();
        onProgress(lengthComputable && total ? Math.round((loaded / total) * 100) : null);
      };
    },
    file,
  ).finally(() => clearTimeout(timer));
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
