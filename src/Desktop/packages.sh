# Brings the Debian packages that the game and its tests need beside the SDK. For ./play and ./test.
PATH=$PATH:/usr/sbin:/sbin   # where Debian keeps ldconfig from its users

# Without them the SDK fetches nothing that the game is built with. Other systems keep them elsewhere.
certificates=
! command -v apt-get >/dev/null || certificates=/etc/ssl/certs/ca-certificates.crt=ca-certificates

# PROGRAM=PACKAGE, LIBRARY=PACKAGE or FILE=PACKAGE, each: installs what is missing, or says what it is where somebody else has to.
need() {
  local each thing log missing=()
  for each; do
    thing=${each%=*}
    [ -e "$thing" ] || command -v "$thing" >/dev/null || ldconfig -p 2>/dev/null | grep -qF "$thing" || missing+=("${each#*=}")
  done
  if [ ${#missing[@]} = 0 ]; then
    return
  elif ! command -v apt-get >/dev/null; then
    # Other systems may have it elsewhere.
    echo "Something may be missing that is in these packages of Debian: ${missing[*]}" >&2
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
