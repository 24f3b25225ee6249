#ifdef WATER
#define SIDE flat
#else
#define SIDE
#endif
SIDE in vec4 shadedColor;
out vec4 pixel;
#ifdef SHADOWS
SIDE in vec3 sunlitColor;
in vec3 shadowPlace;
uniform vec3 shade;
uniform sampler2DShadow shadows;
#endif
#ifdef NEAR
// From a place on the wide map to the same on the one for figures.
uniform vec3 nearScale, nearShift;
uniform sampler2DShadow nearShadows;
#endif
#if defined(FADE) || defined(MELT)
in float far;
uniform vec2 fade;
#endif
#if defined(TEXTURE) || defined(BLOB)
in vec2 texturePlace;
#endif
#ifdef TEXTURE
uniform sampler2D image;
#endif

#ifdef MIRROR
#include "Mirror.glsl"
uniform float time;
in vec3 world;
flat in vec3 face;
// The sky that the face mirrors already, and its share.
SIDE in vec4 mirroredSky;
#endif

#ifdef SHADOWS
float sunOn(sampler2DShadow map, vec3 place) {
#ifdef SOFT
    float step = 1.2 / float(textureSize(map, 0).x);
    return 0.25 * (texture(map, place + vec3(step, step * 0.4, 0.0)) + texture(map, place + vec3(-step * 0.4, step, 0.0))
        + texture(map, place + vec3(-step, -step * 0.4, 0.0)) + texture(map, place + vec3(step * 0.4, -step, 0.0)));
#else
    return texture(map, place);
#endif
}

float sunAt(vec3 place) {
    vec2 edge = abs(place.xy - 0.5) * 2.0;
    float sun = sunOn(shadows, place);
#if defined(NEAR) && !defined(SOFT)
    // Near edges would show the points of the map as steps. A look to each side rounds them off, and the loop costs little where no edge is.
    // From ten metres on, a point of the map is no larger than one of the picture.
    int looks = sun > 0.0 && sun < 1.0 && gl_FragCoord.w > 0.1 ? 4 : 0;
    if (looks > 0) sun = -0.5;
    float point = 1.0 / float(textureSize(shadows, 0).x);
    for (int i = 0; i < looks; i++)
        sun += 0.5 * textureLod(shadows, place + point * vec3(float(i & 1) - 0.5, 0.5 * float(i & 2) - 0.5, 0.0), 0.0);
#endif
    sun = clamp(max(sun, max(edge.x, edge.y) * 5.0 - 4.0), 0.0, 1.0);
#ifdef NEAR
    vec3 nearPlace = place * nearScale + nearShift;
    edge = abs(nearPlace.xy - 0.5);
    if (max(edge.x, edge.y) < 0.5) sun = min(sun, sunOn(nearShadows, nearPlace));
#endif
    return sun;
}
#endif

void main() {
#ifdef MELT
    vec2 near = floor(mod(gl_FragCoord.xy, 2.0)), wide = floor(mod(gl_FragCoord.xy / 2.0, 2.0));
    float step = 4.0 * mod(near.x * 2.0 + near.y * 3.0, 4.0) + mod(wide.x * 2.0 + wide.y * 3.0, 4.0);
    if ((fade.y - far) / (fade.y - fade.x) * 16.0 <= step + 0.5) discard;
#endif
    pixel = shadedColor;
#ifdef FADE
    // Far away it lets what is behind it show through. To leave out points instead would cost all those that are hidden, too.
    pixel.a *= clamp((fade.y - far) / (fade.y - fade.x), 0.0, 1.0);
#endif
#ifdef SHADOWS
    pixel.rgb = mix(pixel.rgb, sunlitColor, mix(shade, vec3(1.0), sunAt(shadowPlace)));
#endif
#ifdef MIRROR
#ifdef WATER
    vec3 way = reflect(normalize(world - eye), normalize(mix(vec3(0.0, 1.0, 0.0), face, 0.3)));
    way.y = abs(way.y);
#else
    // On its faces alone, what it mirrors would lie in shards.
    vec3 way = reflect(normalize(world - eye), normalize(mix(vec3(0.0, 1.0, 0.0), face, 0.4)));
#endif
#ifdef SKY
    // Ripples look the same at every distance, or they would flicker far away.
    float ripple = log(length(world - eye)) * 46.0;
    way = normalize(way + vec3(0.0, 0.012 * sin(ripple + time * 1.7) + 0.008 * sin(ripple * 2.3 - time * 2.9), 0.0));
    way.y = abs(way.y);
#endif
    vec4 shore = mirrored(world, way);
#ifdef SKY
    vec3 own = shadedColor.rgb / max(shadedColor.r, max(shadedColor.g, shadedColor.b));
    pixel = vec4(shore.rgb * own, shore.a * mirroredSky.a * 0.8);
#elif defined(WATER)
    pixel.rgb += (shore.rgb - mirroredSky.rgb) * (shore.a * mirroredSky.a);
#else
    pixel.rgb = mix(pixel.rgb, shore.rgb, shore.a * mirroredSky.a);
#endif
#endif
#ifdef TEXTURE
    pixel *= texture(image, texturePlace);
#elif defined(BLOB)
    // Corners carry -1 to 1.
    pixel.a *= smoothstep(1.0, 0.2, length(texturePlace));
#endif
}
