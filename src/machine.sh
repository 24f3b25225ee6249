# What the commands need of the machine. Sourced by ./play and ./test.

# Installs the Debian packages that are missing, or says how.
need() {
    command -v dpkg-query >/dev/null || return 0
    local package missing=()
    for package in "$@"; do
        dpkg-query -W -f='${Status}' "$package" 2>/dev/null | grep -q 'ok installed' || missing+=("$package")
    done
    [ ${#missing[@]} -eq 0 ] && return 0
    local root=()
    [ "$(id -u)" -eq 0 ] || root=(sudo -n)
    echo "installing ${missing[*]}"
    export DEBIAN_FRONTEND=noninteractive
    if "${root[@]}" apt-get install -y -q "${missing[@]}" >/dev/null 2>&1; then return 0; fi
    "${root[@]}" apt-get update -q >/dev/null 2>&1 || true
    "${root[@]}" apt-get install -y -q "${missing[@]}" >/dev/null && return 0
    echo "These packages could not be installed. Please run: sudo apt-get install ${missing[*]}" >&2
    return 1
}

need_window() {
    need libgl1 libgl1-mesa-dri libx11-6 libxrandr2 libxinerama1 libxcursor1 libxi6 libfontconfig1 fonts-smiley-sans
}

# Builds the program and then what changed of the content.
build() {
    command -v dotnet >/dev/null || { echo "The .NET SDK 10 is missing: https://dotnet.microsoft.com/download" >&2; return 1; }
    export DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_NOLOGO=1 MSBUILDDISABLENODEREUSE=1
    dotnet build "$1" -c Release -v q -clp:ErrorsOnly -nr:false || return 1
    dotnet src/Content/bin/Release/net10.0/Content.dll src build/content
}

# The workshop: pictures, trials and measurements of the game.
studio() {
    dotnet src/Studio/bin/Release/net10.0/Studio.dll --content build/content "$@"
}
