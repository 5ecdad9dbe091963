# Sourced by play, test, tools/package and .ci/run. Checks whether this machine has what they need, and installs what is missing.
[ "$0" != "${BASH_SOURCE:-$0}" ] || { echo "There is no need to run this file: ./play and ./test install what is missing." >&2; return 1 2>/dev/null || exit 1; }

say() { printf '%s\n' "$@" >&2; }
fail() { say "$@"; exit 1; }

repository=$(pwd -P)
# Services may have no HOME, and TMPDIR may come from the shell of another user, where this one can't write.
export HOME=${HOME-~}
[[ -w ${TMPDIR-/tmp} ]] || unset TMPDIR
# On some systems, such as macOS, sudo keeps the user's HOME. With root's files among their NuGet packages, users could no longer build.
((EUID)) || [[ -O $HOME ]] || export DOTNET_CLI_HOME=~root
# Builds would use these environment variables as MSBuild properties.
unset PLATFORM Platform CONFIGURATION Configuration
export DOTNET_NOLOGO=1 DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_CLI_UI_LANGUAGE=en DOTNET_GENERATE_ASPNET_CERTIFICATE=false
# The scripts parse the output of builds and tests, which must not contain colour codes and progress lines.
unset DOTNET_SYSTEM_CONSOLE_ALLOW_ANSI_COLOR_REDIRECTION
export MSBUILDTERMINALLOGGER=off

# Finds or installs dotnet. Prefers one with an SDK, but the runtime is enough to start what is already built.
need_dotnet() {
    local home
    # Looks into the SDK's folders directly, because asking dotnet for its version takes a considerable part of the start time.
    for home in "$(dirname "$(readlink -f "$(command -v dotnet || true)" 2>/dev/null)")" "$PWD/.dotnet" "$HOME/.dotnet"; do
        # On some systems the SDK comes without ASP.NET Core, which the game needs.
        compgen -G "$home/sdk/1[0-9].*" >/dev/null && compgen -G "$home/shared/Microsoft.AspNetCore.App/1[0-9].*" >/dev/null || continue
        PATH="$home:$PATH" has_sdk=1
        return
    done
    PATH="$PATH:$HOME/.dotnet"
    [[ $(dotnet --list-runtimes 2>/dev/null) == *"AspNetCore.App 1"[0-9].* ]] || install_sdk
}

need_sdk() {
    need_dotnet
    [[ -n ${has_sdk:-} ]] || dotnet --list-sdks | grep -q '^1[0-9]\.' || install_sdk
    # Without its system libraries, dotnet can't even print its version. All other errors are reported by the build.
    [[ ! $(dotnet --version 2>&1) =~ ICU|shared\ librar ]] || install_dotnet_libraries
}

# Installs the SDK into this folder, so that other installations of .NET stay unchanged.
install_sdk() {
    # Some minimal systems have curl, but no CA certificates.
    command -v curl >/dev/null && [[ $(uname) != Linux || -n $(ls -A /etc/ssl/certs 2>/dev/null) ]] || install_dotnet_libraries
    # Uses a lock of its own, because a build that finds no SDK already holds the other one.
    lock=downloading alone download_sdk
    PATH="$PWD/.dotnet:$PATH" has_sdk=1
}

download_sdk() {
    # Another command may have installed it in the meantime.
    ! compgen -G ".dotnet/sdk/1[0-9].*" >/dev/null || return 0
    local page=https://dotnet.microsoft.com/download system
    case "$(uname) $(uname -m)" in
        "Linux x86_64") system=linux-x64 ;;
        "Linux aarch64") system=linux-arm64 ;;
        "Darwin x86_64") system=osx-x64 ;;
        "Darwin arm64") system=osx-arm64 ;;
        *) fail "Vell needs the .NET 10 SDK: $page" ;;
    esac
    say "Downloading the .NET 10 SDK into .dotnet (some 250 MB) ..."
    rm -rf .dotnet.new
    mkdir .dotnet.new
    if ! curl -fL --proto =https --progress-bar -o .dotnet.new/sdk.tar.gz "https://aka.ms/dotnet/10.0/dotnet-sdk-$system.tar.gz" \
        || ! tar -xozf .dotnet.new/sdk.tar.gz -C .dotnet.new 2>&1 | tail -n 3 >&2; then
        rm -rf .dotnet.new
        fail "The download failed. You can also install the SDK yourself: $page"
    fi
    rm .dotnet.new/sdk.tar.gz
    # Only a complete SDK gets the final name.
    rm -rf .dotnet && mv .dotnet.new .dotnet
}

install_dotnet_libraries() {
    install_packages "curl and the libraries for .NET" \
        apt "ca-certificates curl ^libicu[0-9]+$ openssl" dnf "/usr/bin/curl libicu openssl-libs" pacman "curl icu openssl"
}

# Runs a command under a lock, because two builds or two downloads at once would write the same files. macOS has no flock, but Perl.
alone() {
    local artifacts=$repository/artifacts
    # Users without write access can only play what somebody else has built, which needs no lock.
    mkdir -p "$artifacts" 2>/dev/null && [[ -w $artifacts ]] || { "$@"; return; }
    (
        if ((EUID == 0)) && [[ ! -O $repository ]]; then
            trap hand_over EXIT
            # Compiler servers would continue to write files after an interrupted build.
            export UseSharedCompilation=false MSBUILDDISABLENODEREUSE=1
        fi
        if ! { flock -n 9 || perl -e 'open F, ">&=9"; exit !flock F, 6'; } 2>/dev/null; then
            say "Waiting until another command in this folder has finished ..."
            { flock 9 || perl -e 'open F, ">&=9"; flock F, 2'; } 2>/dev/null || true
        fi
        # Closes the lock file for the command, because processes that a build leaves running must not keep the lock.
        "$@" 9>&-
    ) 9>"$artifacts/${lock:-building}"
}

# Gives the files that root has built in another user's checkout to that user, who couldn't build again otherwise. Skips mounted folders and
# files with several hard links, because they may belong elsewhere.
hand_over() {
    cd "$repository" || return
    local owner mount; owner=$(ls -nd . | awk '{ print $3 }')
    local -a skipped=(-path ./.git)
    if [[ -r /proc/self/mountinfo ]]; then
        while read -r _ _ _ _ mount _; do
            mount=${mount//\\040/ }
            [[ $mount != "$repository"/* ]] || skipped+=(-o -path ".${mount#"$repository"}")
        done </proc/self/mountinfo
    fi
    find . \( "${skipped[@]}" \) -prune -o \
        \( -path './artifacts*' -o -path './.dotnet*' -o -path '*/bin' -o -path '*/bin/*' -o -path '*/obj' -o -path '*/obj/*' \) \
        -user 0 \( -type d -o -links 1 \) -exec chown -h "$owner" {} + || true
}

# Runs a command and prints its output only if it fails, otherwise just the warnings about code style.
quietly() {
    local log code=0; log=$(mktemp)
    # Checks the free space first, because a build without space for its temporary files fails without saying why.
    head -c 1000000 /dev/zero >"$log" 2>/dev/null || { rm "$log"; fail "There is no disk space left in ${TMPDIR-/tmp}."; }
    "$@" >"$log" 2>&1 </dev/null || code=$?
    if ((code == 0)); then grep ': warning IDE' "$log" | sort -u >&2 || true; else
        cat "$log" >&2
        # Not every tool reports that the disk is full.
        [[ ! -w artifacts ]] || head -c 20000000 /dev/zero >artifacts/room 2>/dev/null || say "There is no disk space left in $PWD."
        rm -f artifacts/room
    fi
    rm -f "$log"
    return $code
}

has_library() {
    [[ -n ${libraries:-} ]] || libraries=$(PATH="$PATH:/sbin:/usr/sbin" ldconfig -p 2>/dev/null)
    [[ $libraries == *"$1"* ]]
}

# The window library and the sound library come with the build; they load the system's own X11, OpenGL and sound libraries.
need_window() {
    [[ $(uname) == Linux ]] || return 0
    local library
    for library in libGL.so.1 libX11.so.6 libXext.so.6 libXcursor.so.1 libXi.so.6 libXrandr.so.2 libpulse.so.0; do
        has_library $library && continue
        install_packages "the libraries for a window" \
            apt "libgl1 libgl1-mesa-dri libx11-6 libxext6 libxcursor1 libxi6 libxrandr2 libpulse0" \
            dnf "libglvnd-glx mesa-dri-drivers libX11 libXext libXcursor libXi libXrandr pulseaudio-libs" \
            pacman "libglvnd mesa libx11 libxext libxcursor libxi libxrandr libpulse"
        return
    done
}

need_virtual_display() {
    command -v xvfb-run >/dev/null && command -v xauth >/dev/null && return
    install_packages "a virtual display" apt "xvfb xauth" dnf "xorg-x11-server-Xvfb xorg-x11-xauth" pacman "xorg-server-xvfb xorg-xauth"
}

# install_packages WHAT MANAGER "PACKAGES" [MANAGER "PACKAGES"]...: installs packages with the first of these managers that the machine has.
install_packages() {
    local what=$1 manager packages; shift
    while (($#)); do
        manager=$1 packages=$2; shift 2
        command -v "$manager" >/dev/null || continue
        local -a command
        case $manager in
            apt) command=(env DEBIAN_FRONTEND=noninteractive apt-get install -y --no-install-recommends) ;;
            dnf) command=(dnf install -y) ;;
            pacman) command=(pacman -S --needed --noconfirm) ;;
        esac
        # shellcheck disable=SC2206 # the list is meant to be split
        command+=($packages)
        lock=installing alone run_as_root "$what" "$manager" "${command[@]}" || exit
        libraries=
        return
    done
    fail "Vell needs $what. Please install them yourself: this machine has neither apt nor dnf nor pacman."
}

run_as_root() {
    local what=$1 manager=$2; shift 2
    local -a root=()
    if ((EUID != 0)); then
        if ! sudo -n true 2>/dev/null; then
            say "Vell needs $what. Install it once with:"
            # A new system has no package lists yet.
            [[ $manager != apt ]] || say "  sudo apt-get update"
            fail "  sudo$(printf ' %q' "$@")"
        fi
        root=(sudo -n)
    fi
    say "Installing $what ..."
    local log; log=$(mktemp)
    [[ $manager != apt ]] || "${root[@]}" apt-get update >"$log" 2>&1 </dev/null || true
    if ! "${root[@]}" "$@" >>"$log" 2>&1 </dev/null; then
        tail -n 20 "$log" >&2
        fail "Could not install $what. The command was:" "  $*"
    fi
    rm -f "$log"
}

has_display() { [[ $(uname) != Linux || -n ${DISPLAY:-}${WAYLAND_DISPLAY:-} ]]; }

# Replaces this process with the given command, which runs on a virtual display if there is no real one.
start_in_window() {
    need_window
    has_display && exec "$@"
    need_virtual_display
    exec xvfb-run -a -s "-screen 0 1200x2300x24" "$@"
}
