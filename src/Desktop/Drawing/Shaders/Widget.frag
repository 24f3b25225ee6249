in vec4 paint;
in vec2 at;
uniform sampler2D source;
out vec4 pixel;

#ifdef LETTERS
in float edge;
// How fast the distances of letters change along their page.
uniform float reach;

void main() {
    float soft = 0.6 * reach * max(length(dFdx(at)), length(dFdy(at)));
    pixel = paint * smoothstep(edge - soft, edge + soft, texture(source, at).r);
}
#elif defined(PLAIN)
void main() { pixel = paint; }
#else
void main() { pixel = texture(source, at) * paint; }
#endif
