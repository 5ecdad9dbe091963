using System.Collections;
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Promise;
using MathHelper = Microsoft.Xna.Framework.MathHelper;

namespace Vell.Arena;

/// <summary>Shows the name of an ability, while time almost stands still for a moment.</summary>
public sealed class ResponderAnnounceAbility : Component, IQueueSegmentCreator
{
    /// <summary>The speed of the game at its slowest, compared to the normal speed.</summary>
    const float TimeScale = .05f;

    /// <summary>In seconds of real time.</summary>
    const float Duration = 1;

    /// <summary>The lower it is, the more suddenly the game slows down.</summary>
    const float SlowDownExponent = .3f;

    [Inject] readonly ICombatTeam combatTeam = null!;
    [Inject] readonly AbilityDescription description = null!;
    [Inject] readonly GameConstantsScriptable gameConstants = null!;

    // Null in headless fights, which run at a constant speed.
    [InjectOptional] readonly TimeDilationManager? timeDilationManager;

    public IQueueSegment RequestQueueSegment(IVantrelWrapper? extras) =>
        DeferredQueueSegment.FromPromise(_ => Announce(), "ResponderAnnounceAbility", QueueSegmentInfo.Default, extras);

    /// <summary>Returns the speed of the game at this many seconds after the announcement began.</summary>
    public static float SpeedAt(float seconds)
    {
        const float half = Duration / 2;
        if (seconds >= half) return MathHelper.SmoothStep(TimeScale, 1, (seconds - half) / half);
        float offset = seconds / half - 1;
        return 1 - (1 - TimeScale) * MathF.Pow(1 - offset * offset, SlowDownExponent);
    }

    /// <summary>
    /// Whether the game is paused; the announcement itself never stops time completely.
    /// The announcement waits in a pause, or the ability would be used behind the pause panel.
    /// </summary>
    bool IsPaused => timeDilationManager?.CurrentTargetTimeScale == 0;

    IPromise Announce()
    {
        var alien = combatTeam.CurrentCombatTorkInstance.Current?.LiveInstance.Current;
        var combat = gameConstants.CombatConstantsScriptable;
        string name = description.LocalizedName.ToUpper(World.Typography.Culture);
        if (combat.AbilityAnnouncementFontAsset is { Length: > 0 } font) name = $"<font=\"{font}\">{name}</font>";
        // HealSelf has no effect, because the text has its own colour.
        alien?.TorkNumberDisplay.CreateText(name, normalizedSize: 1, TorkNumberDisplayType.HealSelf, colour: Color.White, look: combat.AbilityAnnouncementFont);
        return SlowDown(alien?.TorkAnimationRig).ToPromise(this);
    }

    IEnumerator SlowDown(TorkAnimationRig? rig)
    {
        using var timeLens = timeDilationManager?.RequestOverride();
        // Makes up for the slower time, so that the alien seems as lively as before.
        using var livelinessLens = timeLens == null ? null : rig?.CreateRotationRateLens();
        for (float seconds = 0; seconds < Duration; seconds += IsPaused ? 0 : World.Time.UnscaledDelta)
        {
            timeLens?.Config = new(SmoothTime: 0, MaxVelocity: 0, SpeedAt(seconds), Priority: 0);
            livelinessLens?.SetData(1 / SpeedAt(seconds));
            yield return null;
        }
    }
}
