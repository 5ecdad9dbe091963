namespace Kestra.Vantrel.Util;

/// <summary>Finds observable values by type and name, whether they are registered already or not.</summary>
public interface IDescriptionProvider
{
    IDiscernible<T> GetObservable<T>(string? identifier = null);
}

/// <inheritdoc cref="IDescriptionProvider"/>
public class DescriptionManager : IDescriptionProvider
{
    readonly Dictionary<(Type, string?), object> observables = [];

    /// <summary>Who asked for the value earlier receives it now as a change. Each name can be taken once for a type.</summary>
    public void RegisterObservable<T>(IDiscernible<T>? discernible, string? identifier = null)
    {
        var wrapper = GetOrCreateObservable<T>(identifier);
        if (wrapper.CurrentWrappedDiscernible is { } registered)
            throw new Exception($"Already registered observable {registered} for type {typeof(T).Name}, identifier {identifier}");
        wrapper.UpdateWrappedObservable(discernible);
    }

    public IDiscernible<T> GetObservable<T>(string? identifier = null) => GetOrCreateObservable<T>(identifier);

    DiscernibleWrapper<T> GetOrCreateObservable<T>(string? identifier)
    {
        var key = (typeof(T), identifier);
        if (observables.TryGetValue(key, out var known)) return (DiscernibleWrapper<T>)known;
        var wrapper = new DiscernibleWrapper<T>();
        observables[key] = wrapper;
        return wrapper;
    }
}
