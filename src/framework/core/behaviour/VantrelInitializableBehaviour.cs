namespace Kestra.Vantrel;

/// <summary>
/// Splits a component's life into <see cref="Initialized"/>, once, and <see cref="InitializedThenEnabled"/>, on every enable after
/// that. Public operations call <see cref="Initialize"/> first, so that the component works before its first frame.
/// On a normal start the first enable comes before the initialisation: who wants to act then too calls
/// <see cref="InitializedThenEnabled"/> at the end of <see cref="Initialized"/> if the component is active and enabled.
/// </summary>
public class VantrelInitializableBehaviour : Component, IInitializableBehaviour
{
    protected bool HasStarted { get; private set; }

    public virtual bool IsInitialized => HasStarted;

    protected override bool IsInUse => HasStarted;

    public virtual void Initialize()
    {
        if (HasStarted) return;
        // Set first: the hook may call public operations, which initialise again.
        HasStarted = true;
        Initialized();
    }

    public void InitializeAndEnable()
    {
        Enabled = true;
        Initialize();
    }

    protected override void Start() => Initialize();

    protected override void Activated()
    {
        if (HasStarted) InitializedThenEnabled();
    }

    protected virtual void Initialized() { }

    protected virtual void InitializedThenEnabled() { }
}
