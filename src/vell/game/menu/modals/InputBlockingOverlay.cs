/*
 * Blocks touches for as long as a caller holds a lens. Creating or finishing a lens leads to
 * Refresh, which brings the blocking object and the window's place in the foreground in line with
 * the lenses.
 */
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Menu;

public interface IInputBlockingOverlay
{
    bool IsBlocking { get; }

    /// <summary>Blocks all touches until the lens is finished.</summary>
    ILens RequestBlockInput();
}

/// <summary>Blocks all touches while a lens of it exists.</summary>
public sealed class InputBlockingOverlay : FrontWindow, IInputBlockingOverlay
{
    [Authored] public SceneObject blockingObject = null!;

    readonly BooleanLensManager lensManagerBlockInput = new();

    public bool IsBlocking => lensManagerBlockInput.AnyLensesExist();

    protected internal override bool LocksBelow => false;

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
        // Only a change between no lens and some lens gets past this line, so a second lens
        // doesn't enter the foreground again. The object may already be destroyed when a lens
        // finishes.
        if (!blockingObject.IsAlive() || blockingObject.IsActive == IsBlocking) return;
        blockingObject.SetActive(IsBlocking);
        if (IsBlocking) EnterForeground();
        else LeaveForeground();
    }
}
