namespace Vell.Engine;

/// <summary>
/// Marks a static method that takes a <see cref="TemplateNode"/> and builds the template of this path. A method can build several;
/// <see cref="TemplateNode.TemplatePath"/> says which one. A path that ends in "/*" stands for every name in its folder that has no builder
/// of its own. Such templates can be loaded by name, but are not listed.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class TemplateAttribute(string path) : Attribute
{
    public string Path { get; } = path;
}
