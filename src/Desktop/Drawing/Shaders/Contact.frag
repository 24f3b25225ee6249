#include "Air.glsl"
#include "Depth.glsl"
in vec2 at;
out vec4 pixel;
uniform vec2 point;

#ifdef LAID
uniform sampler2D shades;

// Sixteen neighbours together know all directions; those at another distance belong to something else.
void main() {
    float here = farAt(at), sum = 0.0, all = 1e-4;
    ivec2 last = textureSize(shades, 0) - 1, first = ivec2(floor(at * vec2(last + 1) - 0.5)) - 1;
    for (int i = 0; i < 16; i++) {
        vec3 seen = texelFetch(shades, clamp(first + ivec2(i & 3, i >> 2), ivec2(0), last), 0).rgb;
        float far = (seen.g + seen.b / 255.0) * 64.0;
        float share = max(0.0, 1.0 - abs(far - here) / (0.05 + 0.03 * here));
        sum += seen.r * share;
        all += share;
    }
    pixel = vec4(mix(vec3(1.0), vec3(0.30, 0.27, 0.36), sum / all), 1.0);
}
#else
// Metres within which things shade each other.
const float reach = 0.7;
const int looks = 12;

void main() {
    vec3 here = placeAt(at);
    float far = dot(here, ahead);
    // Of two neighbours, the nearer one lies on the same face.
    vec3 left = here - placeAt(at - vec2(point.x, 0.0)), right_ = placeAt(at + vec2(point.x, 0.0)) - here;
    vec3 below = here - placeAt(at - vec2(0.0, point.y)), above = placeAt(at + vec2(0.0, point.y)) - here;
    vec3 normal = normalize(cross(dot(left, left) < dot(right_, right_) ? left : right_, dot(below, below) < dot(above, above) ? below : above));
    normal *= -sign(dot(normal, here));

    vec2 cell = mod(floor(gl_FragCoord.xy), 4.0);
    float turn = (cell.x * 4.0 + cell.y) * 0.3927, part = mod(cell.x + cell.y * 2.0, 4.0) * 0.25;
    vec2 wide = min(reach / (2.0 * far * vec2(length(right), length(up))), 0.15);
    float sum = 0.0;
    for (int i = 0; i < looks; i++) {
        float out_ = (float(i) + part + 0.25) / float(looks), angle = turn + float(i) * 2.4;
        vec3 to = placeAt(at + vec2(cos(angle), sin(angle)) * wide * out_) - here;
        float off = length(to) + 1e-4;
        float near = max(0.0, 1.0 - off * off / (reach * reach));
        sum += near * max(0.0, dot(to, normal) / off - 0.12);
    }
    // Where the air hides things, it hides their shade.
    float seen = (1.0 - airAt(eye + here, far)) * smoothstep(60.0, 25.0, far);
    float deep = min(far / 64.0, 1.0) * 255.0;
    pixel = vec4(min(sum * 2.2 / float(looks), 1.0) * seen, floor(deep) / 255.0, fract(deep), 1.0);
}
#endif
