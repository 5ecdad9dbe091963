using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Board;

/// <summary>Hides the effect that shows which tiles are strong against the opponent, while somebody holds a lens.</summary>
public sealed class TileParticleManager : Component
{
    readonly LensManager<Lens> lensManager = new();

    public event Action? OnValueChange;

    public bool HideParticles => lensManager.AnyLensesExist();

    public Lens RequestLens() => lensManager.CreateLens();

    protected override void Start() => lensManager.OnLensesChanged += () => OnValueChange?.Invoke();
}
