namespace Kestra.Vantrel;

/// <summary>A component that is notified when it is reused from a pool.</summary>
public class VantrelReinitializableBehaviour : VantrelInitializableBehaviour, IReinitializableBehaviour
{
    /// <summary>If the component isn't initialised yet, initialises it instead.</summary>
    public virtual void Reinitialize()
    {
        if (HasStarted) Reinitialized();
        else Initialize();
    }

    protected virtual void Reinitialized() { }
}
