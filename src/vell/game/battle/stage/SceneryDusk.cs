using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Battle;

/// <summary>
/// Darkens the scenery behind the fighters while a lens from <see cref="Request"/> is held. The fighters and the particles in the air stay
/// bright. Belongs on the parent of the scenery.
/// </summary>
public sealed class SceneryDusk : Component
{
    const float FadeTime = .6f;
    static readonly Color night = Color.FromHex("#453F78");

    readonly LensManager<Lens> requests = new();
    readonly List<SpriteRenderer> pictures = [];
    float darkness;

    public Lens Request() => requests.CreateLens();

    protected override void Frame()
    {
        float target = requests.AnyLensesExist() ? 1 : 0;
        if (darkness == target) return;
        if (darkness == 0) Object.GetAllInChildren(pictures);
        float step = World.Time.Delta / FadeTime;
        darkness = Math.Clamp(darkness + (target > 0 ? step : -step), 0, 1);
        var light = Color.Lerp(Color.White, night, darkness);
        foreach (var picture in pictures) picture.Color = light;
        if (darkness == 0) pictures.Clear();
    }
}
