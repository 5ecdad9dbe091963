using System.Text;

namespace Vell.Engine;

/// <summary>A writer for the file format from which the window library reads effects. It packs GLSL code, so no shader compiler is needed.</summary>
static class EffectFile
{
    public const string ViewProjection = "ViewProjection";

    // The library finds uniforms and attributes by these names. It sets posFixup.y to -1 while drawing into a texture, because OpenGL stores
    // textures upside down. The line for z converts the range 0 to 1 into OpenGL's range -1 to 1.
    const string VertexCode = """
        #ifdef GL_ES
        precision highp float;
        #endif
        uniform vec4 vs_uniforms_vec4[4];
        uniform vec4 posFixup;
        attribute vec4 vs_v0;
        attribute vec4 vs_v1;
        attribute vec4 vs_v2;
        varying vec4 vFrontColor;
        varying vec4 vTexCoord0;
        void main() {
            gl_Position = vec4(dot(vs_v0, vs_uniforms_vec4[0]), dot(vs_v0, vs_uniforms_vec4[1]),
                dot(vs_v0, vs_uniforms_vec4[2]), dot(vs_v0, vs_uniforms_vec4[3]));
            gl_Position.y *= posFixup.y;
            gl_Position.z = gl_Position.z * 2.0 - gl_Position.w;
            vFrontColor = vs_v1;
            vTexCoord0 = vs_v2;
        }
        """;

    const string PlainPixel = "void main() { gl_FragColor = texture2D(ps_s0, vTexCoord0.xy) * vFrontColor; }";

    // The codes of the effect file format for kinds of parameters, their types, and uses of vertex attributes.
    const byte Vector = 1, Matrix = 2, Object = 3;
    const byte Single = 3, Texture2D = 7;
    const byte PositionUsage = 0, ColorUsage = 1, TextureCoordinateUsage = 2;

    public static byte[] Build(Shader shader)
    {
        var file = new MemoryStream();
        using var w = new BinaryWriter(file);
        var parameters = shader.Parameters;
        string pixelCode = PixelCode(shader);

        // The header: the format's version, 0 for OpenGL, and a key under which the library caches the effect.
        w.Write("MGFX"u8);
        w.Write((byte)11);
        w.Write((byte)0);
        w.Write(string.GetHashCode(pixelCode));

        // Two buffers, each with the name of the GLSL array that it fills. Parameter 0 is the matrix, followed by the shader's own.
        w.Write(2);
        WriteBuffer(w, "vs_uniforms_vec4", size: 64, firstParameter: 0, count: 1, step: 0);
        WriteBuffer(w, "ps_uniforms_vec4", size: 16 * parameters.Count, firstParameter: 1, parameters.Count, step: 16);

        // Two shaders.
        w.Write(2);
        WriteVertexShader(w);
        WritePixelShader(w, shader.Name, pixelCode, parameters.Count);

        // The shader's own parameters, the matrix and the texture.
        w.Write(parameters.Count + 2);
        WriteParameter(w, Matrix, Single, ViewProjection, rows: 4, columns: 4);
        foreach (string name in parameters) WriteParameter(w, Vector, Single, name, rows: 1, columns: 4);
        WriteParameter(w, Object, Texture2D, "Texture", rows: 0, columns: 0);

        // One technique of one pass: vertex shader 0, pixel shader 1, no render states.
        w.Write(1); w.Write("Technique"); w.Write(0);
        w.Write(1); w.Write("Pass"); w.Write(0); w.Write(0); w.Write(1);
        w.Write(false); w.Write(false); w.Write(false);
        w.Write("MGFX"u8);
        return file.ToArray();
    }

    static string PixelCode(Shader shader)
    {
        var code = new StringBuilder("#ifdef GL_ES\nprecision mediump float;\n#endif\n");
        if (shader.Parameters.Count > 0) code.Append($"uniform vec4 ps_uniforms_vec4[{shader.Parameters.Count}];\n");
        code.Append("uniform sampler2D ps_s0;\nvarying vec4 vFrontColor;\nvarying vec4 vTexCoord0;\n");
        for (int i = 0; i < shader.Parameters.Count; i++) code.Append($"#define {shader.Parameters[i]} ps_uniforms_vec4[{i}]\n");
        return code.Append(shader.Source ?? PlainPixel).ToString();
    }

    /// <summary>Writes which parameters fill a GLSL array. The size, and the step from one parameter to the next, are in bytes.</summary>
    static void WriteBuffer(BinaryWriter w, string name, int size, int firstParameter, int count, int step)
    {
        w.Write(name);
        w.Write((short)size);
        w.Write(count);
        for (int i = 0; i < count; i++) { w.Write(firstParameter + i); w.Write((ushort)(i * step)); }
    }

    static void WriteVertexShader(BinaryWriter w)
    {
        WriteCode(w, isVertexShader: true, "quad", VertexCode);
        // No samplers, one buffer (number 0) and three attributes.
        w.Write((byte)0);
        w.Write((byte)1); w.Write((byte)0);
        w.Write((byte)3);
        WriteAttribute(w, "vs_v0", PositionUsage);
        WriteAttribute(w, "vs_v1", ColorUsage);
        WriteAttribute(w, "vs_v2", TextureCoordinateUsage);
    }

    static void WritePixelShader(BinaryWriter w, string name, string code, int parameterCount)
    {
        WriteCode(w, isVertexShader: false, name, code);
        // One sampler without states of its own. It uses the texture parameter, which follows all others.
        w.Write((byte)1);
        w.Write((byte)0); w.Write((byte)0); w.Write((byte)0); w.Write(false); w.Write("ps_s0"); w.Write((byte)(parameterCount + 1));
        // Buffer 1 if there are parameters, and no attributes.
        w.Write((byte)(parameterCount > 0 ? 1 : 0));
        if (parameterCount > 0) w.Write((byte)1);
        w.Write((byte)0);
    }

    static void WriteCode(BinaryWriter w, bool isVertexShader, string name, string code)
    {
        byte[] bytes = Encoding.ASCII.GetBytes(code);
        w.Write(isVertexShader);
        w.Write(name);
        w.Write("main");
        w.Write(bytes.Length);
        w.Write(bytes);
    }

    static void WriteAttribute(BinaryWriter w, string name, byte usage)
    {
        // The zeros are the attribute's number among those of the same usage, and its location, which the library finds by name.
        w.Write(name);
        w.Write(usage);
        w.Write((byte)0);
        w.Write((short)0);
    }

    static void WriteParameter(BinaryWriter w, byte kind, byte type, string name, byte rows, byte columns)
    {
        // The zeros and the empty text stand for features of the format that aren't used: semantics, annotations, arrays and structures.
        w.Write(kind); w.Write(type); w.Write(name); w.Write(""); w.Write(0);
        w.Write(rows); w.Write(columns); w.Write(0); w.Write(0);
        for (int i = 0; i < rows * columns; i++) w.Write(0f);
    }
}
