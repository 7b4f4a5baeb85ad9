// Shifts a picture's hue (1 is once round the circle), saturation and lightness (-1 to 1). All 0 changes nothing.
uniform sampler2D u_texture;
uniform float u_dH;
uniform float u_dS;
uniform float u_dL;
varying vec4 v_color;
varying vec2 v_texCoord;

vec3 turnHue(vec3 color, float turn) {
    vec3 grey = vec3(0.57735);
    float angle = turn * 6.2831853;
    return color * cos(angle) + cross(grey, color) * sin(angle) + grey * dot(grey, color) * (1.0 - cos(angle));
}

void main() {
    vec4 texel = texture2D(u_texture, v_texCoord);
    vec3 color = turnHue(texel.rgb, u_dH);
    float light = dot(color, vec3(0.299, 0.587, 0.114));
    color = mix(vec3(light), color, 1.0 + u_dS);
    color = u_dL > 0.0 ? mix(color, vec3(1.0), u_dL * 0.6) : color * (1.0 + u_dL);
    // Where the picture ends it stays transparent, whether its colours hold their alpha or not.
    gl_FragColor = v_color * vec4(clamp(color, 0.0, texel.a), texel.a);
}
