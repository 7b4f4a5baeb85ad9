# Sourced by the commands at the root: installs the missing packages, and builds.

packages=(
    g++ cmake ninja-build pkg-config ccache lld
    libsdl2-dev libsdl2-image-dev libsdl2-mixer-dev
    libgles-dev libegl-dev libegl1 libgl1-mesa-dri
    libglm-dev libfreetype-dev libwebp-dev zlib1g-dev libcurl4-openssl-dev libpugixml-dev rapidjson-dev libutfcpp-dev
    libgtest-dev default-jdk-headless locales
    python3-fonttools vorbis-tools lame fonts-mplus fonts-noto-core fonts-wqy-microhei fonts-nanum fonts-dejavu-core
)

fail() {
    echo "$*" >&2
    exit 1
}

install_packages() {
    local missing=() package
    for package in "${packages[@]}" "$@"; do
        [ "$(dpkg-query -W -f '${db:Status-Status}' "$package" 2>/dev/null)" = installed ] || missing+=("$package")
    done
    [ ${#missing[@]} = 0 ] && return

    command -v apt-get >/dev/null || fail "These packages are missing, and there is no apt-get to install them: ${missing[*]}"
    local as_root=()
    if [ "$(id -u)" != 0 ]; then
        command -v sudo >/dev/null || fail "These packages are missing: ${missing[*]}. Install them, or run this as root or with sudo."
        as_root=(sudo)
    fi
    echo "Installing ${missing[*]}"
    "${as_root[@]}" apt-get update -q &&
        "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -yq --no-install-recommends "${missing[@]}" ||
        fail "apt-get could not install the missing packages: ${missing[*]}"
}

build() {
    cmake --preset "$1" && cmake --build --preset "$@" || fail "The build failed; the first error above says where."
}
