"""Requests over HTTP, and files."""
import asyncio

from aiohttp import web

from . import endpoints, wire


def cut(request):
    """Ends the connection without a word."""
    request.transport.abort()
    return web.Response()


def handler(server):
    async def handle(request):
        if request.method != 'POST':
            return web.Response(status=405)
        name = endpoints.NAMES.get((request.headers.get('x-method'), request.path))
        if not name:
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
        headers = {'x-errmsg': text} if text else {}
        if fault != 'no-code':
            headers['x-errno'] = str(code)
        if reply or fault == 'broken-gzip':
            reply, packed = wire.wrap(server.secret.encode(), reply, request.headers.get('x-accept-gzip') == '1', fault)
            if packed:
                headers['x-gzip'] = '1'
        return web.Response(body=reply, headers=headers, content_type='application/octet-stream')
    return handle


def files(folder):
    """Byte ranges included."""
    async def handle(request):
        file = (folder / request.match_info['path']).resolve()
        if not file.is_file() or not file.is_relative_to(folder.resolve()):
            return web.Response(status=404)
        return web.FileResponse(file)
    return handle
