using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Menu;

/// <summary>Keeps the back buttons of all screens in order and out of sight while something needs the whole screen.</summary>
public sealed class BackButtonController : VantrelInitializableBehaviour
{
    public LensManager<Lens> HideLenses { get; } = new();

    /// <summary>No back button shows while such a lens lives.</summary>
    public Lens RequestHiddenLens()
    {
        Initialize();
        return HideLenses.CreateLens();
    }
}
