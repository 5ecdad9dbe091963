using System.Reflection;

namespace Vell.Engine;

/// <summary>Explains a null reference in a component: usually one of its fields was neither injected nor set by a template.</summary>
static class NullFields
{
    /// <summary>Names the fields that should have a value, but are null. Empty if there are none, or for other errors.</summary>
    public static string Explain(Exception error, object? context)
    {
        if (error is not NullReferenceException || context is not Component component) return "";
        var names = new List<string>();
        bool needsInjection = false;
        var nullability = new NullabilityInfoContext();
        for (var type = component.GetType(); type != typeof(Component); type = type.BaseType!)
            foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                if (field.GetValue(component) != null || nullability.Create(field).ReadState != NullabilityState.NotNull) continue;
                // The field of a property is called "<Name>k__BackingField".
                string name = field.Name.TrimStart('<').Split('>')[0];
                names.Add(name);
                needsInjection |= type.GetMember(name, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic).Any(static member => member.IsDefined(typeof(InjectAttribute)));
            }
        if (names.Count == 0) return "";
        string advice = needsInjection ? "SceneObject.Add doesn't fill [Inject] fields: use Instantiator.AddComponent"
            : "If a template should set them, they must be [Authored]";
        return $" Null fields of {component.Description}: {string.Join(", ", names)}. {advice}";
    }
}
