using System.Collections;
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Promise;
using MathHelper = Microsoft.Xna.Framework.MathHelper;

namespace Vell.Arena;

/// <summary>Calls out the name of an ability; time almost stands still for a moment.</summary>
public sealed class ResponderAnnounceAbility : Component, IQueueSegmentCreator
{
    const float TimeScale = .05f, Duration = 1, Steepness = .3f;

    [Inject] readonly ICombatTeam combatTeam = null!;
    [Inject] readonly AbilityDescription description = null!;
    [Inject] readonly GameConstantsScriptable gameConstants = null!;

    // Fights that nobody watches run at one speed.
    [InjectOptional] readonly TimeDilationManager? timeDilationManager;

    public IQueueSegment RequestQueueSegment(IVantrelWrapper? extras) =>
        DeferredQueueSegment.FromPromise(_ => Announce(), "ResponderAnnounceAbility", QueueSegmentInfo.Default, extras);

    /// <summary>The speed of the game so many seconds after the call.</summary>
    public static float SpeedAt(float seconds)
    {
        const float half = Duration / 2;
        if (seconds >= half) return MathHelper.SmoothStep(TimeScale, 1, (seconds - half) / half);
        float before = seconds / half - 1;
        return 1 - (1 - TimeScale) * MathF.Pow(1 - before * before, Steepness);
    }

    /// <summary>Or what is announced would happen behind the pause panel. The announcement itself never stops time.</summary>
    bool IsPaused => timeDilationManager?.CurrentTargetTimeScale == 0;

    IPromise Announce()
    {
        var seen = combatTeam.CurrentCombatTorkInstance.Current?.LiveInstance.Current;
        var combat = gameConstants.CombatConstantsScriptable;
        string name = description.LocalizedName.ToUpper(World.Typography.Culture);
        if (combat.AbilityAnnouncementFontAsset is { Length: > 0 } font) name = $"<font=\"{font}\">{name}</font>";
        seen?.TorkNumberDisplay.CreateText(name, 1, TorkNumberDisplayType.HealSelf, colour: Color.White, look: combat.AbilityAnnouncementFont);
        return SlowDown(seen?.TorkAnimationRig).ToPromise(this);
    }

    IEnumerator SlowDown(TorkAnimationRig? rig)
    {
        using var slowness = timeDilationManager?.RequestOverride();
        // The alien seems as lively as before.
        using var liveliness = slowness == null ? null : rig?.CreateRotationRateLens();
        for (float seconds = 0; seconds < Duration; seconds += IsPaused ? 0 : World.Time.UnscaledDelta)
        {
            slowness?.Config = new(0, 0, SpeedAt(seconds), 0);
            liveliness?.SetData(1 / SpeedAt(seconds));
            yield return null;
        }
    }
}
