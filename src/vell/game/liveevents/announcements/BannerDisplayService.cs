using System.Collections;
using Kestra.Vantrel.IAP;
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Online;
using Vell.Game.Menu;
using Vell.Game.Profile;
using Vell.Game.Shop;

namespace Vell.Game.LiveEvents;

/// <summary>Shows one announcement on request. If the player follows it, opens the screen or page that it links to.</summary>
public sealed class BannerDisplayService : VantrelInitializableBehaviour
{
    [Inject] readonly GRBAnnouncementDatabase _database = null!;
    [InjectOptional] readonly GameHud? _hud;
    [Inject] readonly PanelNavigationController _navigationController = null!;
    [Inject] readonly VellNavigablePanelDatabase _panelDatabase = null!;
    [Inject] readonly BackButtonController backButtonController = null!;
    [Inject] readonly ITimeService timeService = null!;
    [Inject] readonly Lazy<VellPurchaseDatabase> _offers = null!;
    [Inject] readonly Lazy<IPurchaseInformationService> _store = null!;
    [Inject] readonly AgeGateProfileInterface _ageGateProfileInterface = null!;
    [Inject] readonly VellGiftInbox _giftInbox = null!;
    [Inject(AnnouncementsInstaller.Birthday)] readonly AnnouncementInfo _birthdayAnnouncement = null!;

    /// <summary>Whether no banner is shown or waiting to be shown.</summary>
    public bool IsFinished { get; private set; } = true;

    /// <summary>Prepares a banner and resolves at once. Nothing is visible before <see cref="Banner.Show"/>.</summary>
    public IPromise<Banner> TryCreateBanner()
    {
        var bannerPromise = new Deferred<Banner>();
        StartRoutine(Run(bannerPromise));
        return bannerPromise;
    }

    IEnumerator Run(Deferred<Banner> bannerPromise)
    {
        IsFinished = false;
        try
        {
            using var hiddenLens = backButtonController.RequestHiddenLens();
            var showRequest = new Deferred();
            bannerPromise.Resolve(new Banner(showRequest));
            while (showRequest.IsPending()) yield return null;

            var products = _store.Value.InfoForSkus(_offers.Value.AllAvailableLocalPurchaseInfos.Select(static product => product.Sku));
            yield return products.ToYieldInstruction();
            var announcement = TakeNext(products.IsResolved() ? products.Result : []);
            if (_ageGateProfileInterface.IsBirthdayToday && HasBirthdayGift()) announcement = _birthdayAnnouncement;
            if (announcement == null) yield break;
            var banner = announcement.Factory.Create();
            banner.Show();
            while (banner.EngagePromise.IsPending()) yield return null;
            if (banner.EngagePromise.IsResolved() && announcement.Link is { } link) OpenLinkTarget(link);
        }
        finally
        {
            // Set even if opening a web page fails, because the menu waits for it.
            IsFinished = true;
        }
    }

    /// <summary>The birthday announcement promises a gift, so it is shown only until the player has taken the gift.</summary>
    bool HasBirthdayGift() => _giftInbox.GetAvailableGiftBoxes().Exists(static box => box is BirthdayGiftBox);

    /// <summary>Takes the next announcement that suits the player. Unsuitable and expired ones are dropped for this visit of the menu.</summary>
    AnnouncementInfo? TakeNext(IReadOnlyList<IPurchasableProduct> products)
    {
        while (_database.OrderedAnnouncements.TryDequeue(out var announcement))
        {
            if (announcement.ExpiryTime?.Time <= timeService.CurrentGlobalUTCDateTime) continue;
            if (IsAboutMissingOffer(announcement, products) || IsAboutLockedTournaments(announcement)) continue;
            if (!announcement.RequiresOld || _ageGateProfileInterface.UserIsOlderThanGatedAge) return announcement;
        }
        return null;
    }

    /// <summary>
    /// Whether the announcement advertises an offer that the store lacks: the shop doesn't show it either. Some servers have no store at all.
    /// </summary>
    bool IsAboutMissingOffer(AnnouncementInfo announcement, IReadOnlyList<IPurchasableProduct> products) =>
        announcement.Link is { AnnouncementType: LiveOpsAnnouncementType.GoToIAPStore, StorePurchaseIdOverride: var id }
        && _offers.Value.CompleteShopItemCollection.RealCurrencyInfos.Find(offer => offer.PlacementInformation.Id == id) is { } offer
        && !products.Any(product => product.Sku == offer.MainPurchaseInfo.Sku);

    bool IsAboutLockedTournaments(AnnouncementInfo announcement) =>
        announcement.Link?.AnnouncementType == LiveOpsAnnouncementType.GoToTournamentScreen
        && !((NavigablePlayPanel)_navigationController.GetPanel(_panelDatabase.Play!)).AreTournamentsOpen;

    void OpenLinkTarget(GRBLiveOpsAnnouncementLink link)
    {
        switch (link.AnnouncementType)
        {
            case LiveOpsAnnouncementType.GoToIAPStore:
                _hud?.SendToShop(new()
                {
                    StoreTabOverride = link.StoreTabOverride,
                    StorePurchaseIdOverride = link.StorePurchaseIdOverride,
                    FeatureStoreItemOrigin = FeaturedStoreItemOrigin.Modal,
                });
                break;
            case LiveOpsAnnouncementType.GoToTournamentScreen:
                if (_navigationController.CurrentPanel is NavigablePlayPanel playPanel) playPanel.GoToLiveMaps();
                else _navigationController.ChangePanel(_panelDatabase.Play!, new BasicActionResponse<TournamentEntranceConfiguration>(new()));
                break;
            case LiveOpsAnnouncementType.GoToUrl:
                World.Device.OpenPage(link.Url);
                break;
        }
    }

    /// <summary>A banner that is shown on request.</summary>
    public sealed class Banner(Deferred showRequest)
    {
        public bool Pending => showRequest.IsPending();

        public void Show()
        {
            if (Pending) showRequest.Resolve();
        }
    }
}
