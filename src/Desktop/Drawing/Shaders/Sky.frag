in vec3 way;
in vec3 sky;
out vec4 pixel;
#ifdef GLOW
uniform vec3 sunWay;
#endif

void main() {
    pixel = vec4(sky, 0.0);
#ifdef GLOW
    float sun = smoothstep(0.9982, 0.9988, dot(normalize(way), sunWay));
    pixel = mix(pixel, vec4(1.0, 0.97, 0.86, 1.0), sun);
#endif
}
