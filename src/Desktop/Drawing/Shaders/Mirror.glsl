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
    for (int i = 0; i < 20; i++) {
        vec3 seen = seenAt(vec4(place + way * far, 1.0));
        if (seen.z <= 0.0 || any(greaterThan(abs(seen.xy - 0.5), vec2(0.5)))) break;
        float behind = seen.z - farAt(seen.xy);
        if (behind > 0.0 && behind < (far - before) * 1.5 + 0.2) {
            // Between the last two steps lies its edge.
            for (int k = 0; k < 5; k++) {
                float half_ = (before + far) * 0.5;
                seen = seenAt(vec4(place + way * half_, 1.0));
                if (seen.z > farAt(seen.xy)) far = half_; else before = half_;
            }
            vec2 edge = smoothstep(0.5, 0.4, abs(seen.xy - 0.5));
#if defined(WATER) || defined(SKY)
            return vec4(texture(source, seen.xy).rgb, edge.x * edge.y);
#else
            // Ice is rough: it only knows what is near.
            return vec4(texture(source, seen.xy).rgb, edge.x * edge.y * smoothstep(5.0, 1.0, far));
#endif
        }
        before = far;
        far *= 1.32;
    }
    // Landmarks on the horizon are endlessly far away.
    vec3 seen = seenAt(vec4(way, 0.0));
    if (seen.z <= 0.0 || any(greaterThan(abs(seen.xy - 0.5), vec2(0.5))) || texture(depths, seen.xy).r < 1.0) return vec4(0.0);
    vec2 edge = smoothstep(0.5, 0.4, abs(seen.xy - 0.5));
    return vec4(texture(source, seen.xy).rgb, edge.x * edge.y);
}
