namespace Kestra.Vantrel;

/// <summary>A component that can be initialised before its first frame.</summary>
public interface IInitializableBehaviour
{
    bool IsInitialized { get; }
    void Initialize();
}

/// <summary>A component that is notified when it is reused from a pool.</summary>
public interface IReinitializableBehaviour
{
    void Reinitialize();
}
