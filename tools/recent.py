"""The files that changed lately, for checks that would take too long for all."""
import pathlib
import subprocess

ROOT = pathlib.Path(__file__).resolve().parent.parent


def recent_files(*patterns):
    """The paths of all matching files that the last 20 commits touched or that aren't committed yet."""
    if not (ROOT / ".git").exists():
        print("There is no history here, so nothing counts as recent")
        return []

    def names(*command):
        result = subprocess.run(("git", *command, "--", *patterns), cwd=ROOT, check=True, capture_output=True, text=True)
        return result.stdout.splitlines()

    # Skips the first commit of a shallow clone, which contains all files.
    committed = names("log", "-20", "--min-parents=1", "--format=", "--name-only")
    uncommitted = names("ls-files", "--modified", "--others", "--exclude-standard")
    return sorted(str(ROOT / name) for name in {*committed, *uncommitted} if name)
