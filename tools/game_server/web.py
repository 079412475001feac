"""Requests over HTTP, and files."""
import asyncio

from aiohttp import web

from . import endpoints, wire


def cut(request):
    """Ends the connection without a reply."""
    if request.transport:  # none when the client has already left
        request.transport.abort()
    return web.Response()


def handler(server):
    async def handle(request):
        if request.method != 'POST':
            return web.Response(status=405)
        name = endpoints.NAMES.get((request.headers.get('x-method'), request.path))
        if not name:
            server.tell(f'{request.headers.get("x-method")} {request.path}: endpoints.py has no such request')
            return web.Response(status=404)
        if request.headers.get('x-type') != 'protobuf':
            return web.Response(status=400)
        body, fault = await request.read(), server.fault(name)
        if fault.startswith('late='):
            await asyncio.sleep(float(fault.removeprefix('late=')))
        if fault == 'cut':
            return cut(request)
        if fault.startswith('status='):
            return web.Response(status=int(fault.removeprefix('status=')))
        code, text, reply = server.serve(name, body, 'x-gzip' in request.headers, request.headers.get('x-token', ''), fault)
        if fault == 'lose-reply':
            return cut(request)
        if fault == 'twice':
            again = b'HTTP/1.1 200 OK\r\nx-errno: 0\r\nContent-Length: 0\r\n\r\n'
            asyncio.get_running_loop().call_later(0.01, request.transport.write, again)
        headers = {'x-errmsg': text} if text else {}
        if fault != 'no-code':
            headers['x-errno'] = str(code)
        if reply or fault == 'broken-gzip':
            reply, packed = wire.wrap(server.secret.encode(), reply, request.headers.get('x-accept-gzip') == '1', fault)
            if packed:
                headers['x-gzip'] = '1'
        return web.Response(body=reply, headers=headers, content_type='application/octet-stream')
    return handle


def files(server, folder):
    """Serves files with byte ranges, or with the fault that was ordered for the file's path."""
    async def handle(request):
        path = request.match_info['path']
        file = (folder / path).resolve()
        if not file.is_file() or not file.is_relative_to(folder.resolve()):
            server.tell(f'{path}: not here')
            return web.Response(status=404)
        fault = server.fault(path) if request.method == 'GET' else ''
        if request.method == 'GET':
            server.tell(f'{path}: {fault or "sent"}')
        if fault.startswith('status='):
            return web.Response(status=int(fault.removeprefix('status=')))
        if fault == 'no-range':
            return web.Response(body=file.read_bytes())
        if fault == 'cut' or fault.startswith('slow='):
            return await trickle(request, file.read_bytes(), fault)
        return web.FileResponse(file)
    return handle


async def trickle(request, body, fault):
    """Sends the body in pieces over some seconds, or sends its first half and ends the connection."""
    first = request.http_range.start or 0
    rest, pieces = body[first:], 10
    headers = {'Content-Length': str(len(rest))}
    if first:
        headers['Content-Range'] = f'bytes {first}-{len(body) - 1}/{len(body)}'
    response = web.StreamResponse(status=206 if first else 200, headers=headers)
    await response.prepare(request)
    if fault == 'cut':
        await response.write(rest[:len(rest) // 2])
        await asyncio.sleep(0.05)  # so that the data arrives before the end of the connection
        return cut(request)
    size = len(rest) // pieces + 1
    for start in range(0, len(rest), size):
        await response.write(rest[start:start + size])
        await asyncio.sleep(float(fault.removeprefix('slow=')) / pieces)
    return response
