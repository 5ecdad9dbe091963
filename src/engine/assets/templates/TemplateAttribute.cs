namespace Vell.Engine;

/// <summary>
/// Marks a static method that takes a <see cref="TemplateNode"/> and builds the template of this path. One method may build several;
/// <see cref="TemplateNode.TemplatePath"/> tells them apart. A path that ends in "/*" stands for every name in its folder that has no
/// builder of its own; these templates are found by their name, but in no list.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class TemplateAttribute(string path) : Attribute
{
    public string Path { get; } = path;
}
