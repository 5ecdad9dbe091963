namespace Kestra.Vantrel;

/// <summary>
/// Splits a component's life into <see cref="Initialized"/>, once, and <see cref="InitializedThenEnabled"/>, each time that it is
/// initialised and enabled, whichever of the two comes first. Public operations call <see cref="Initialize"/> first, so that the
/// component works before its first frame.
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
        if (IsActiveAndEnabled) InitializedThenEnabled();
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
