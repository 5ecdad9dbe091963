namespace Vell.Engine;

// The texts of errors.
public sealed partial class Container
{
    /// <summary>Names this container and its ancestors, for a message about something that none of them has.</summary>
    internal string DescribeSearched()
    {
        var parents = new List<string>();
        for (var container = Parent; container != null; container = container.Parent) parents.Add(container.Name);
        return parents.Count == 0 ? $"'{Name}'" : $"'{Name}' or its parents ({string.Join(", ", parents)})";
    }

    string DescribeMissingBinding(in Injection request)
    {
        string advice = FindSimilarBinding(request.Contract) is { } similar
            ? $"Only {similar.Contracts[0].Readable()}{DescribeId(similar.RequiredId)} is bound{(similar.Condition == null ? "" : ", restricted by When")}"
            : typeof(IInstaller).IsAssignableFrom(request.ReceiverType) ? "Bind it in an earlier installer, or pass it to Install as an argument"
            : typeof(Component).IsAssignableFrom(request.Contract) ? "Bind it in an installer, or use Get for a component of the same object"
            : request.ReceiverType == null ? "Bind it in an installer, or resolve it in a scene that has it"
            : "Bind it in an installer";
        // The service may be bound in another scene, which must then be the Parent of this one.
        if (Scene is { HasServices: true } scene && scene.Container.Parent?.Parent == null) advice += $". Or does the scene '{scene.Name}' need a Parent that has it?";
        return $"{request.Contract.Readable()}{DescribeId(request.Id)} isn't bound in {DescribeSearched()}{DescribeReceiver(request)}. {advice}";
    }

    /// <summary>Returns a binding that may have been meant: it has another identifier or a condition, or only the class or only its interface is bound.</summary>
    Binding? FindSimilarBinding(Type contract)
    {
        for (var container = this; container != null; container = container.Parent)
            if (container.bindings.Find(binding => binding.Contracts.Count > 0 && contract.IsAssignableFrom(binding.ImplementationType)) is { } similar) return similar;
        return null;
    }

    static string DescribeId(object? id) => id == null ? "" : $" with the id '{id}'";

    static string DescribeReceiver(in Injection request) =>
        request.ReceiverType == null ? "" : $", but {(request.Receiver as Component)?.Description ?? request.ReceiverType.Readable()} needs it as '{request.Member}'";
}
