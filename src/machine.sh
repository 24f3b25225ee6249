# What the commands need of the machine. Sourced by ./play and ./test.

# Installs the Debian packages that are missing, or says how.
need() {
    command -v dpkg-query >/dev/null || return 0
    local package installed missing=()
    installed=" $(dpkg-query -W -f='${Package}:${db:Status-Status} ' "$@" 2>/dev/null || true)"
    for package in "$@"; do
        [[ $installed == *" $package:installed "* ]] || missing+=("$package")
    done
    [ ${#missing[@]} -eq 0 ] && return 0
    local root=()
    [ "$(id -u)" -eq 0 ] || root=(sudo -n)
    echo "installing ${missing[*]}"
    export DEBIAN_FRONTEND=noninteractive
    if "${root[@]}" apt-get install -y -q "${missing[@]}" >/dev/null 2>&1; then return 0; fi
    "${root[@]}" apt-get update -q >/dev/null 2>&1 || true
    # Remarks that matter to nobody when all goes well.
    local remarks
    remarks=$("${root[@]}" apt-get install -y -q "${missing[@]}" 2>&1 >/dev/null) && return 0
    echo "$remarks" >&2
    echo "These packages could not be installed. Please run: sudo apt-get install ${missing[*]}" >&2
    return 1
}

need_window() {
    # Without tzdata every player's day begins at Greenwich.
    need tzdata libgl1 libgl1-mesa-dri libx11-6 libxrandr2 libxinerama1 libxcursor1 libxi6 libfontconfig1 fonts-smiley-sans
}

# A digest of all that a build reads: every file of the project but what builds and operators of servers put there, the SDK, and the secrets
# that go into the game. Times alone would miss deleted files, and old ones that were put back.
sources() {
    local others=(-name .git -o -name bin -o -name obj -o -path ./build -o -path ./released -o -path ./server)
    {
        ls "$(dirname "$(readlink -f "$(command -v dotnet)")")/sdk" && printf '%s\n' "${ConfigPassphrase-}" "${SupportCodeKey-}" &&
            find . \( "${others[@]}" \) -prune -o -type f -print0 | LC_ALL=C sort -z | xargs -0 sha256sum
    } | sha256sum
}

# What a build has written, to notice when a part is gone or comes from other sources.
written() {
    find "$1/bin" src/Content/bin build/content -type f -printf '%p %s %T@\n' | LC_ALL=C sort | sha256sum
}

# Builds a program and then what changed of the content; without a word when nothing did. Further words are for the content tool.
build() {
    command -v dotnet >/dev/null || { echo "The .NET SDK 10 is missing: https://dotnet.microsoft.com/download" >&2; return 1; }
    export DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_NOLOGO=1 MSBUILDDISABLENODEREUSE=1
    # Programs of the game that are started by themselves look for the runtime here.
    export DOTNET_ROOT=${DOTNET_ROOT:-$(dirname "$(readlink -f "$(command -v dotnet)")")}
    local from log=build/build.log stamp="build/${1//\//-}.built"
    # A digest that cannot be had counts as a change.
    from=$(sources 2>/dev/null) || from=
    [ $# -eq 1 ] && [ -n "$from" ] && [ "$(cat "$stamp" 2>/dev/null)" = "$from $(written "$1" 2>/dev/null)" ] && return 0
    if [ -d build/content ]; then
        echo "building the game ..."
    else
        echo "building the game, its pictures and its sounds: that takes a minute or two, only this once ..."
    fi
    mkdir -p build
    rm -f "$stamp"
    if ! dotnet build "$1" -c Release -v q -clp:"ErrorsOnly;NoSummary" -nr:false >"$log" 2>&1; then
        grep ": error " "$log" | sort -u >&2 || cat "$log" >&2
        return 1
    fi
    # What is wrong with the content, it says itself.
    dotnet src/Content/bin/Release/net10.0/Content.dll build/content "${@:2}" 2>&1 >>"$log" | tee -a "$log" >&2 || return 1
    [ -z "$from" ] || [ ! -d "$1" ] || echo "$from $(written "$1")" >"$stamp"
}

# The workshop: pictures, trials and measurements of the game.
studio() {
    dotnet src/Studio/bin/Release/net10.0/Studio.dll --content build/content "$@"
}
