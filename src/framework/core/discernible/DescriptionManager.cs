namespace Kestra.Vantrel.Util;

// Not used by the game: all types in this file.

/// <summary>Provides observable values, not descriptions, by type and name, even if they aren't registered yet.</summary>
public interface IDescriptionProvider
{
    IDiscernible<T> GetObservable<T>(string? identifier = null);
}

/// <inheritdoc cref="IDescriptionProvider"/>
public class DescriptionManager : IDescriptionProvider
{
    readonly Dictionary<(Type, string?), object> observables = [];

    /// <summary>Registers a value and notifies callers that requested it earlier. Each name can be registered only once for a type.</summary>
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
        if (observables.TryGetValue(key, out var existing)) return (DiscernibleWrapper<T>)existing;
        var wrapper = new DiscernibleWrapper<T>();
        observables[key] = wrapper;
        return wrapper;
    }
}
