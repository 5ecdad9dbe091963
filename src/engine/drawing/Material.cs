namespace Vell.Engine;

public enum BlendMode { Normal, Additive, Multiply, Opaque }

/// <summary>
/// A shader, which defines how pixels are coloured. It consists of GLSL code whose main function sets gl_FragColor from
/// <c>texture2D(ps_s0, vTexCoord0.xy)</c> and <c>vFrontColor</c> (both premultiplied), and of the names of the vec4 parameters that it
/// reads. Without code, the texture is multiplied by the colour.
/// </summary>
public sealed class Shader(string name, string? source = null, params string[] parameters)
{
    public static readonly Shader Plain = new("Plain");

    public string Name { get; } = name;
    public string? Source { get; } = source;
    public IReadOnlyList<string> Parameters { get; } = parameters;

    /// <summary>The parameter values of a new material, in the order of the parameters. Those beyond the list start at zero.</summary>
    public IReadOnlyList<Vector4> Defaults { get; init; } = [];

    /// <summary>The compiled shader of the output that draws with it. Nothing else may read or write it.</summary>
    internal object? DeviceData;
}

/// <summary>
/// A shader with its parameter values. Renderers that share a material are drawn together; to change the values for one of them, give it a
/// copy.
/// </summary>
public sealed class Material
{
    public static readonly Material Default = new("Default", Shader.Plain);

    /// <summary>A material that looks like the default where the texture is opaque, and is faster to draw.</summary>
    public static readonly Material Opaque = new("Opaque", Shader.Plain, BlendMode.Opaque);
    public static readonly Material Additive = new("Additive", Shader.Plain, BlendMode.Additive);

    readonly Vector4[] values;

    public Material(string name, Shader shader, BlendMode blend = BlendMode.Normal)
    {
        Name = name;
        Shader = shader;
        Blend = blend;
        values = new Vector4[shader.Parameters.Count];
        for (int i = 0; i < shader.Defaults.Count; i++) values[i] = shader.Defaults[i];
    }

    public string Name { get; }
    public Shader Shader { get; }
    public BlendMode Blend { get; set; }
    public ReadOnlySpan<Vector4> Values => values;

    public Material Copy()
    {
        var copy = new Material(Name, Shader, Blend);
        copy.CopyValuesFrom(this);
        return copy;
    }

    /// <summary>Copies the values of another material with the same shader.</summary>
    public void CopyValuesFrom(Material other) => other.values.CopyTo(values, 0);

    public bool Has(string parameter) => IndexOf(parameter) >= 0;

    /// <summary>Returns the value, or zero if the shader has no such parameter.</summary>
    public Vector4 Get(string parameter) => IndexOf(parameter) is var i and >= 0 ? values[i] : default;

    /// <summary>Sets a value. Does nothing if the shader has no such parameter.</summary>
    public void Set(string parameter, Vector4 value)
    {
        if (IndexOf(parameter) is var i and >= 0) values[i] = value;
    }

    public void Set(string parameter, float value) => Set(parameter, new Vector4(value, 0, 0, 0));
    public void Set(string parameter, Color value) => Set(parameter, new Vector4(value.R, value.G, value.B, value.A));

    int IndexOf(string parameter)
    {
        for (int i = 0; i < Shader.Parameters.Count; i++)
            if (Shader.Parameters[i] == parameter) return i;
        return -1;
    }
}
