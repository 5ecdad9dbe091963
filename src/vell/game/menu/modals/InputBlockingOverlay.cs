using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Menu;

public interface IInputBlockingOverlay
{
    bool IsBlocking { get; }

    /// <summary>All touches are swallowed until the lens is finished.</summary>
    ILens RequestBlockInput();
}

/// <inheritdoc cref="IInputBlockingOverlay"/>
public sealed class InputBlockingOverlay : VantrelInitializableBehaviour, IInputBlockingOverlay
{
    [Authored] public SceneObject blockingObject = null!;

    readonly BooleanLensManager lensManagerBlockInput = new();

    public bool IsBlocking => lensManagerBlockInput.AnyLensesExist();

    public ILens RequestBlockInput()
    {
        var lens = lensManagerBlockInput.CreateLens();
        lens.Always(Refresh);
        Refresh();
        return lens;
    }

    protected override void Initialized() => Refresh();

    void Refresh()
    {
        if (blockingObject.IsAlive() && blockingObject.IsActive != IsBlocking) blockingObject.SetActive(IsBlocking);
    }
}
