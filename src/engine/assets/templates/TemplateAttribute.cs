namespace Vell.Engine;

/// <summary>
/// Marks a static method that takes a <see cref="TemplateNode"/> and builds the template of this path. One method may build several;
/// <see cref="TemplateNode.TemplatePath"/> tells them apart.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class TemplateAttribute(string path) : Attribute
{
    public string Path { get; } = path;
}
