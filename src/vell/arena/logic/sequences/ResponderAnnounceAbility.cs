using System.Collections;
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using MathHelper = Microsoft.Xna.Framework.MathHelper;

namespace Vell.Arena;

/// <summary>Calls out the name of an ability; time almost stands still for a moment.</summary>
public sealed class ResponderAnnounceAbility : Component, IQueueSegmentCreator
{
    const float TimeScale = .05f, Duration = 1, Steepness = .3f;

    [Inject] readonly ICombatTeam combatTeam = null!;
    [Inject] readonly AbilityDescription description = null!;

    // Fights that nobody watches run at one speed.
    [InjectOptional] readonly TimeDilationManager? timeDilationManager;

    TimeDilationLens? slowness;
    IMutableDestructibleLens<float>? liveliness;
    Deferred? isAnnounced;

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

    /// <summary>Or the game would stay slow, and whoever waits would wait for ever.</summary>
    protected override void Deactivated() => End();

    IPromise Announce()
    {
        End();
        if (!IsActiveAndEnabled) return new Deferred().Resolve();
        var seen = combatTeam.CurrentCombatTorkInstance.Current?.LiveInstance.Current;
        seen?.TorkNumberDisplay.CreateText(description.LocalizedName.ToUpper(World.Typography.Culture), 1, TorkNumberDisplayType.HealSelf);
        var announced = isAnnounced = new();
        slowness = timeDilationManager?.RequestOverride();
        if (slowness != null) liveliness = seen?.TorkAnimationRig.CreateRotationRateLens();
        StartRoutine(SlowDown(announced));
        return announced;
    }

    IEnumerator SlowDown(Deferred announced)
    {
        for (float seconds = 0; seconds < Duration && announced.IsPending(); seconds += IsPaused ? 0 : World.Time.UnscaledDelta)
        {
            if (slowness != null) slowness.Config = new(0, 0, SpeedAt(seconds), 0);
            // The alien seems as lively as before.
            liveliness?.SetData(1 / SpeedAt(seconds));
            yield return null;
        }
        if (announced.IsPending()) End();
    }

    void End()
    {
        LensUtilities.FlushLens(ref slowness);
        LensUtilities.FlushLens(ref liveliness);
        var ended = isAnnounced;
        isAnnounced = null;
        ended?.Resolve();
    }
}
