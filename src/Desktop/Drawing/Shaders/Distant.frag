#include "Depth.glsl"
in vec2 at;
out vec4 pixel;
uniform sampler2D source, soft;
uniform vec2 point;
uniform float from, strength;

float softAt(vec2 place) { return smoothstep(from, from * 5.0, farAt(place)); }

// First only distant things are spread, so that nobody before them gets a halo of his own colours.
void main() {
#ifdef LAID
    vec4 seen = texture(soft, at);
    pixel = vec4(seen.rgb / max(seen.a, 0.01), softAt(at) * strength);
#else
    float share = softAt(at);
    pixel = vec4(texture(source, at).rgb * share, share);
#endif
}
