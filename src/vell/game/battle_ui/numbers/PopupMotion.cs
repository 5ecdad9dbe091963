namespace Vell.Game.BattleUi;

/// <summary>
/// The animations of popups. The first layer sets the colour, the second moves the popup according to its kind. <see cref="WorldUIText"/> sets the
/// position in the clips, so the keys are (fraction of the popup's lifetime, value).
/// </summary>
static class PopupMotion
{
    public const string ShowState = "Show";

    /// <summary>Words are shown smaller, because they are longer than numbers.</summary>
    public const float WordSize = .8f;

    const string PositionParameter = "Position", Body = "Body", Star = "Star";

    static readonly string[] states = Enum.GetNames<PopupKind>();

    public static StateMachine Machine { get; } = new StateMachine("Popup").Float(PositionParameter)
        .State(ShowState, new Clip(1).Set<WorldUIText>("", static (text, amount) => text.TintAmount = amount, (0, 0), (.75f, 0), (1, 1, Ease.Linear)), time: PositionParameter)
        .NextLayer()
        .State(GetState(PopupKind.Blow), Blow(), time: PositionParameter)
        .State(GetState(PopupKind.StrongBlow), StrongBlow(), time: PositionParameter)
        .State(GetState(PopupKind.BlockedBlow), BlockedBlow(), time: PositionParameter)
        .State(GetState(PopupKind.Healing), Healing(), time: PositionParameter)
        .State(GetState(PopupKind.Word), Word(), time: PositionParameter);

    public static string GetState(PopupKind kind) => states[(int)kind];

    /// <summary>Slams in and drops as it goes.</summary>
    static Clip Blow() => new Clip(1)
        .Scale(Body, (0, 1.45f), (.1f, .9f, Ease.In), (.2f, 1), (.75f, 1), (1, .8f))
        .Move(Body, (.75f, Vector2.Zero), (1, new Vector2(0, -30), Ease.In));

    /// <summary>Slams in from far and shakes on its star.</summary>
    static Clip StrongBlow() => new Clip(1)
        .Scale(Body, (0, 1.6f), (.1f, .85f, Ease.In), (.18f, 1.15f), (.28f, 1), (.75f, 1), (1, 1.15f, Ease.In))
        .Turn(Body, (0, -12), (.1f, 7), (.18f, -5), (.26f, 3), (.34f, 0))
        .Scale(Star, (.08f, .2f), (.2f, 1.1f, Ease.Out), (.6f, 1), (.8f, 0.01f, Ease.In))
        .Turn(Star, (0, 0), (.8f, 40, Ease.Linear));

    /// <summary>Bounces off.</summary>
    static Clip BlockedBlow() => new Clip(1)
        .Scale(Body, (0, .5f), (.1f, 1.1f, Ease.Out), (.18f, 1), (.75f, 1), (1, .7f))
        .Move(Body, (0, Vector2.Zero), (.08f, new Vector2(-16, 0)), (.16f, new Vector2(13, 0)), (.24f, new Vector2(-7, 0)), (.32f, Vector2.Zero));

    /// <summary>Rises softly, swaying.</summary>
    static Clip Healing() => new Clip(1)
        .Scale(Body, (0, .3f), (.2f, 1, Ease.Back), (1, 1))
        .Move(Body, (0, new Vector2(0, -30)), (.35f, new Vector2(9, -6)), (.7f, new Vector2(-7, 6)), (1, new Vector2(4, 14)));

    /// <summary>Opens like a banner and stays for reading.</summary>
    static Clip Word() => new Clip(1)
        .Scale(Body, (0, new Vector2(.1f, .6f)), (.18f, new Vector2(WordSize), Ease.Back), (.8f, new Vector2(WordSize)), (1, new Vector2(.9f, .5f), Ease.In));
}
