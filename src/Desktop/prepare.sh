# Prepares a computer for ./play and ./test: the SDK's settings, and the Debian packages that the game and its tests need besides the SDK.
# Both scripts first set "home" to the project's folder.
PATH=$PATH:/usr/sbin:/sbin   # for ldconfig, which Debian leaves out of a user's PATH

# The SDK uses the ICU library to sort and compare texts. Without the library it only runs with this setting.
ldconfig -p 2>/dev/null | grep -qF libicuuc || export DOTNET_SYSTEM_GLOBALIZATION_INVARIANT=1

# Without certificates the SDK can't download the packages for the build. Other systems keep them elsewhere, so only Debian is checked.
certificates=
! command -v apt-get >/dev/null || certificates=/etc/ssl/certs/ca-certificates.crt=ca-certificates

# need PROGRAM=PACKAGE LIBRARY=PACKAGE FILE=PACKAGE ...
# Installs the packages of all programs, libraries and files that are missing. Without root it names them and ends the script.
need() {
  local each thing log missing=()
  for each; do
    thing=${each%=*}
    [ -e "$thing" ] || command -v "$thing" >/dev/null || ldconfig -p 2>/dev/null | grep -qF "$thing" || missing+=("${each#*=}")
  done
  if [ ${#missing[@]} = 0 ]; then
    return
  elif ! command -v apt-get >/dev/null; then
    # Other systems may keep the files elsewhere, so the script goes on.
    echo "Some files may be missing. On Debian they are in these packages: ${missing[*]}" >&2
  elif [ "$(id -u)" != 0 ]; then
    echo "Some packages are missing. Install them with: sudo apt-get install ${missing[*]}" >&2
    exit 1
  else
    [ ! -t 2 ] || echo "Installing ${missing[*]} ..." >&2
    log=$(apt-get update -qq 2>&1 && DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "${missing[@]}" 2>&1) || {
      printf '%s\n' "$log" >&2
      exit 1
    }
  fi
}

# alone COMMAND ...
# Runs a build as soon as no other one is running, since all builds write the same files. The build must not inherit the lock, since it leaves
# processes running.
alone() {
  mkdir -p "$home/out"
  (flock 9 && "$@" 9>&-) 9>"$home/out/building"
}
