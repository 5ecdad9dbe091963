namespace Kestra.Vantrel;

/// <summary>Can be made ready for use before its first frame.</summary>
public interface IInitializableBehaviour
{
    bool IsInitialized { get; }
    void Initialize();
}

/// <summary>Is used again after it came back from a pool.</summary>
public interface IReinitializableBehaviour
{
    void Reinitialize();
}
