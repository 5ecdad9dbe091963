namespace Kestra.Vantrel;

/// <summary>
/// Splits the start of a component into <see cref="Initialized"/>, which runs once, and <see cref="InitializedThenEnabled"/>, which runs each
/// time the component has become both initialised and enabled. Public methods of subclasses call <see cref="Initialize"/> first, so that
/// the component works before its first frame.
/// </summary>
public class VantrelInitializableBehaviour : Component, IInitializableBehaviour
{
    /// <summary>Whether the initialisation has begun, possibly before <see cref="Start"/>.</summary>
    protected bool HasStarted { get; private set; }

    public virtual bool IsInitialized => HasStarted;

    /// <summary>Ensures that <c>Destroyed</c> is also called if the component was initialised but never active.</summary>
    protected override bool IsInUse => HasStarted;

    public virtual void Initialize()
    {
        if (HasStarted) return;
        // Set first, because Initialized may call public methods, which call Initialize again.
        HasStarted = true;
        Initialized();
        if (IsActiveAndEnabled) InitializedThenEnabled();
    }

    public void InitializeAndEnable()
    {
        Enabled = true;
        Initialize();
    }

    /// <summary>An override must call this method, or the component may never be initialised.</summary>
    protected override void Start() => Initialize();

    protected override void Activated()
    {
        if (HasStarted) InitializedThenEnabled();
    }

    protected virtual void Initialized() { }

    protected virtual void InitializedThenEnabled() { }
}
