using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Services;

namespace Vell.Game.Ads;

/// <summary>Mutes all sounds during an advertisement. <see cref="VellWaterfallAdManager"/> itself mutes only the music and the sounds of battles.</summary>
public sealed class AdAudioManager : VantrelInitializableBehaviour
{
    [Inject] readonly VellWaterfallAdManager WaterfallAdManager = null!;
    [Inject] readonly AudioManager AudioManager = null!;

    ILens? AudioMuteLens;

    protected override void Initialized()
    {
        WaterfallAdManager.StartDisplayingAd += Mute;
        WaterfallAdManager.EndDisplayingAd += Unmute;
    }

    protected override void Destroyed()
    {
        WaterfallAdManager.StartDisplayingAd -= Mute;
        WaterfallAdManager.EndDisplayingAd -= Unmute;
        Unmute();
    }

    void Mute() => AudioMuteLens ??= AudioManager.CreateMuteLens();
    void Unmute() => LensUtilities.FlushLens(ref AudioMuteLens);
}
