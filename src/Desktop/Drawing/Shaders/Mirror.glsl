// What a ray meets that water throws back, read from the picture of all that is not water.
#include "Depth.glsl"
uniform sampler2D source;
uniform vec3 eye;
uniform vec4 clip[4];

// Where a place in the world is in the picture, and how far ahead.
vec3 seenAt(vec4 place) {
    float ahead = dot(clip[3], place);
    return vec3(vec2(dot(clip[0], place), dot(clip[1], place)) / ahead * 0.5 + 0.5, ahead);
}

// Its last part is 0 where the picture does not tell.
vec4 mirrored(vec3 place, vec3 way) {
    // What is mirrored near the edge of the picture fades, for beyond it nobody knows.
    float far = 0.3, before = 0.0;
    bool isMet = false;
    // A processor goes through all that a loop holds, whatever its conditions say: only the search stands there.
    for (int i = 0; i < 20; i++) {
        vec3 seen = seenAt(vec4(place + way * far, 1.0));
        float behind = seen.z - farAt(seen.xy);
        bool isBeside = seen.z <= 0.0 || any(greaterThan(abs(seen.xy - 0.5), vec2(0.5)));
        isMet = !isBeside && behind > 0.0 && behind < (far - before) * 1.5 + 0.2;
        if (isBeside || isMet) break;
        before = far;
        far *= 1.32;
    }
    // Between the last two steps lies its edge.
    for (int i = 0; i < (isMet ? 5 : 0); i++) {
        float middle = (before + far) * 0.5;
        vec3 seen = seenAt(vec4(place + way * middle, 1.0));
        if (seen.z > farAt(seen.xy)) far = middle; else before = middle;
    }
    // Landmarks on the horizon are endlessly far away.
    vec3 seen = seenAt(isMet ? vec4(place + way * far, 1.0) : vec4(way, 0.0));
    vec2 edge = smoothstep(0.5, 0.4, abs(seen.xy - 0.5));
    float share = edge.x * edge.y;
    if (!isMet && (seen.z <= 0.0 || texture(depths, seen.xy).r < 1.0)) share = 0.0;
#if !defined(WATER) && !defined(SKY)
    // Ice is rough: it only knows what is near.
    if (isMet) share *= smoothstep(5.0, 1.0, far);
#endif
    return vec4(texture(source, seen.xy).rgb, share);
}
