using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Board;

/// <summary>Hides the effect that marks tiles as strong against the opponent while there is a lens.</summary>
public sealed class TileParticleManager : Component
{
    readonly LensManager<Lens> lensManager = new();

    public event Action? OnValueChange;

    public bool HideParticles => lensManager.AnyLensesExist();

    public Lens RequestLens() => lensManager.CreateLens();

    protected override void Start() => lensManager.OnLensesChanged += () => OnValueChange?.Invoke();
}
