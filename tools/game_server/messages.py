"""The message classes, made from the schema when the server starts."""
import importlib
import pathlib
import subprocess
import sys
import tempfile

SCHEMA = pathlib.Path(__file__).resolve().parents[2] / 'src/kit/protocol/schema'


def load():
    """All top-level messages by name."""
    files = sorted(str(file.relative_to(SCHEMA)) for file in SCHEMA.rglob('*.proto'))
    with tempfile.TemporaryDirectory() as folder:
        subprocess.run(['protoc', f'--proto_path={SCHEMA}', f'--python_out={folder}', *files], check=True, stderr=subprocess.DEVNULL)
        sys.path.insert(0, folder)
        classes = {}
        for file in files:
            module = importlib.import_module(file[:-len('.proto')].replace('/', '.') + '_pb2')
            for name in module.DESCRIPTOR.message_types_by_name:
                classes[name] = getattr(module, name)
        sys.path.remove(folder)
    return classes
