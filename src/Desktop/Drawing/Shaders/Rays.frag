#include "Air.glsl"
#include "Depth.glsl"
in vec2 at;
out vec4 pixel;
uniform vec4 shadowClip[4];
uniform sampler2DShadow shadows;

// Metres of air that are looked through, and how often.
const float reach = 24.0;
const int looks = 16;

// How much lit air lies before each point, and in the last part how much shaded air.
void main() {
    vec3 way = wayAt(at);
    float far = min(farAt(at), reach);
    // Sixteen neighbours look at different places; what follows mixes them.
    vec2 cell = mod(floor(gl_FragCoord.xy), 4.0);
    float part = (mod(cell.x * 5.0 + cell.y * 10.0 + cell.x * cell.y, 16.0) + 0.5) / 16.0, lit = 0.0;
    for (int i = 0; i < looks; i++) {
        vec4 p = vec4(eye + way * (far * (float(i) + part) / float(looks)), 1.0);
        vec3 place = vec3(dot(shadowClip[0], p), dot(shadowClip[1], p), dot(shadowClip[2], p)) * 0.5 + 0.5;
        vec2 edge = abs(place.xy - 0.5) * 2.0;
        lit += max(texture(shadows, place), smoothstep(0.8, 1.0, max(edge.x, edge.y)));
    }
    lit /= float(looks);
    float air = far / reach, towards = dot(normalize(way), sunWay) * 0.5 + 0.5;
    vec3 sun = sunColor / max(max(sunColor.r, max(sunColor.g, sunColor.b)), 0.01);
    // Where no ray gets in, as in a cave, there is none to stand out.
    float shade = min((1.0 - lit) * sqrt(air) * 0.8, 0.28) * smoothstep(0.1, 0.7, lit);
    pixel = vec4(sun * (lit * air * towards * 0.16), shade);
}
