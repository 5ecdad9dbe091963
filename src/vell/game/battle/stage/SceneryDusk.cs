using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Battle;

/// <summary>On what holds the scenery: it gets dark behind the fighters while anybody holds a lens. They themselves, and what glows in the air, stay bright.</summary>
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
        float wanted = requests.AnyLensesExist() ? 1 : 0;
        if (darkness == wanted) return;
        if (darkness == 0) Object.GetAllInChildren(pictures);
        float step = World.Time.Delta / FadeTime;
        darkness = Math.Clamp(darkness + (wanted > 0 ? step : -step), 0, 1);
        var light = Color.Lerp(Color.White, night, darkness);
        foreach (var picture in pictures) picture.Color = light;
        if (darkness == 0) pictures.Clear();
    }
}
