namespace Kestra.Vantrel;

/// <summary>A component that is told when it is used again after its time in a pool.</summary>
public class VantrelReinitializableBehaviour : VantrelInitializableBehaviour, IReinitializableBehaviour
{
    /// <summary>The first call initialises instead.</summary>
    public virtual void Reinitialize()
    {
        if (HasStarted) Reinitialized();
        else Initialize();
    }

    protected virtual void Reinitialized() { }
}
