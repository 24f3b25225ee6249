// The light of sun, sky and ground on a flat face.
#include "Air.glsl"
uniform vec3 skyLight, groundLight;
// What glows by itself appears in the colour in which it was painted.
const vec3 ownLight = vec3(1.9);

// What is seen of a face where the sun reaches it, and where it does not. Glowing parts have no lit share.
void shade(vec3 normal, vec3 paint, float lit, vec3 way, out vec3 sunlit, out vec3 shaded) {
    vec3 color = stretched(paint);
    // Sunlit land throws some warmth back at what stands on it.
    vec3 around = mix(groundLight, skyLight, normal.y * 0.5 + 0.5) + sunColor * (0.045 * (1.0 - abs(normal.y)));
    float edge = 1.0 - abs(dot(normal, way));
    vec3 rim = sunColor * (0.10 * edge * edge * edge * (0.6 + 0.4 * dot(normal, sunWay)));
    vec3 sun = sunColor * max(dot(normal, sunWay), 0.0);
    shaded = picture(color * mix(ownLight, around + rim, lit));
    sunlit = lit > 0.0 ? picture(color * mix(ownLight, around + rim + sun, lit)) : shaded;
}
