using System.Globalization;
using Kestra.Vantrel.Util;
using Vell.Game.Menu;

namespace Vell.Arena;

/// <summary>
/// Shows how many attacks a team has gathered and which one comes first, and grows with them.
/// The number turns golden once so many tiles of one type are waiting that further ones add less power.
/// </summary>
public sealed class ChargeUp : VantrelInitializableBehaviour
{
    /// <summary>In degrees.</summary>
    const int LargestTilt = 12;

    static readonly Color fullPowerColor = Color.FromHex("#FFC93C");

    [Inject] readonly TeamFacade teamFacade = null!;
    [Inject] readonly DamageTileMap tiles = null!;

    [Authored] internal Label text = null!;
    [Authored] internal Image icon = null!;
    [Authored] internal Animator bounceAnimator = null!;
    [Authored] internal Transform growthTransform = null!;

    IDiscernibleValue<int>? attacks;
    int currentValue;

    protected override void Initialized()
    {
        teamFacade.CombatTeam.DiscernibleCurrentCombatCharacterInstance.OnValueChanged += Watch;
        Watch();
    }

    protected override void Destroyed()
    {
        if (!HasStarted) return;
        teamFacade.CombatTeam.DiscernibleCurrentCombatCharacterInstance.OnValueChanged -= Watch;
        if (attacks != null) attacks.OnValueChanged -= Show;
    }

    /// <summary>Begins to show the team's attacks as soon as the team has a hero.</summary>
    void Watch()
    {
        if (teamFacade.CombatTeam.CurrentCombatCharacter == null) return;
        if (attacks != null) attacks.OnValueChanged -= Show;
        attacks = teamFacade.RhythmSystemInfo.AttacksInQueue;
        attacks.OnValueChanged += Show;
        currentValue = attacks.Current;
    }

    void Show()
    {
        int count = attacks!.Current;
        if (count != currentValue) bounceAnimator.SetTrigger(count < currentValue ? "BounceIn" : "BounceOut");
        float scale = 1 + MathF.Min(.1f * count, 1.5f);
        growthTransform.LocalScale = new(scale, scale, 1);
        growthTransform.LocalEulerAngles = new(0, 0, count == 0 ? 0 : World.Random.Range(-LargestTilt, LargestTilt));
        text.Text = count == 0 ? "" : "x" + count.ToString(CultureInfo.InvariantCulture);
        text.Color = teamFacade.RhythmSystemInfo.AtMaxAttack ? fullPowerColor : Color.White;
        if (teamFacade.RhythmSystemInfo.PeekAttack(out var next)) icon.Sprite = tiles.GetTileSprite(next.torkSequenceType);
        currentValue = count;
    }
}
