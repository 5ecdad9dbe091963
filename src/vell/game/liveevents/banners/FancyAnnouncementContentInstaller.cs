using R3;
using Vantrel.Online.Availability;
using Vell.Framework.Localization;
using Vell.Framework.Online;
using Vell.Game.Shop;

namespace Vell.Game.LiveEvents;

/// <summary>Binds the contents of an announcement or a shop banner. The parts of its template look them up by placement id.</summary>
public sealed class FancyAnnouncementContentInstaller(
    FancyAnnouncementPlacements fancyPlacements, List<AnnouncementTextPlacement> textPlacements, List<AnnouncementImagePlacement> imagePlacements,
    List<AnnouncementRewardPlacement> rewardPlacements, LocalizationHelper localizationHelper, ITimeService timeService) : Installer
{
    public override void InstallBindings()
    {
        // The first text with an id wins, so countdowns are bound before fixed texts.
        foreach (var placement in fancyPlacements.ExpiryTimeTextPlacements)
            if (placement.AvailabilitySchedule is { } recipe) BindText(placement.PlacementId, TimeLeft(new(recipe)));
        foreach (var placement in fancyPlacements.RealCurrencyPlacements)
            if (placement.RealCurrencyPurchaseScriptable is { } offer) Container.Bind<VellRealCurrencyShopItem>().ToInstance(offer);
        foreach (var placement in textPlacements)
        {
            var pair = placement.LocalizationPair;
            BindText(placement.PlacementId, Observable.Return(localizationHelper.GetLocalizedString(pair.Key, pair.Category.ToString())));
        }
        if (imagePlacements.Count > 0) Container.Bind<List<AnnouncementImagePlacement>>().ToInstance(imagePlacements);
        if (rewardPlacements.Count > 0) Container.Bind<List<AnnouncementRewardPlacement>>().ToInstance(rewardPlacements);
    }

    void BindText(string placementId, Observable<string> text) =>
        Container.Bind<LocalizedAnnouncementTextPlacement>().ToInstance(new(placementId, text));

    Observable<string> TimeLeft(AvailabilitySchedule schedule) => timeService.ObservableGlobalUTCDateTime.Select(now =>
        localizationHelper.FormatExpiryTime(schedule.GetNextUnavailableDay(now).ToUTCDateTime()));
}

/// <summary>A localised text of a banner, which may change over time.</summary>
public sealed record LocalizedAnnouncementTextPlacement(string PlacementId, Observable<string> Text);
