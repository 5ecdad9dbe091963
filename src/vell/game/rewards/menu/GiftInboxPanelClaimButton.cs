namespace Vell.Game.Rewards;

/// <summary>A gift in the inbox, with the button that claims it.</summary>
public sealed class GiftInboxPanelClaimButton : VantrelInitializableBehaviour
{
    internal const string IsClaimedParameter = "Claimed";

    /// <param name="bannerFactory">Creates the gift's banner inside a rectangle.</param>
    /// <param name="onClick">Receives the gift's id.</param>
    public readonly record struct Config(string id, Func<UIRect, IFinishableRectContent> bannerFactory, Action<string> onClick);

    [Authored] public UIRect bannerArea = null!;
    [Authored] public Button button = null!;
    [Authored] public Animator animator = null!;

    IFinishableRectContent? banner;
    Action<string>? onClick;

    public string Id { get; private set; } = "";

    public void ClaimGift() => onClick?.Invoke(Id);
    public void SetClaimed() => animator.SetBool(IsClaimedParameter, true);

    protected override void Initialized() => button.OnClick += ClaimGift;

    void Configure(Config config)
    {
        Initialize();
        (banner, Id, onClick) = (config.bannerFactory(bannerArea), config.id, config.onClick);
        animator.SetBool(IsClaimedParameter, false);
    }

    void Clean()
    {
        banner?.Finish();
        banner = null;
    }

    public sealed class Pool : MemoryPool<Config, GiftInboxPanelClaimButton>
    {
        protected override void Spawned(Config config, GiftInboxPanelClaimButton button)
        {
            button.Transform.SetAsLastSibling();
            button.Configure(config);
        }

        protected override void Despawned(GiftInboxPanelClaimButton button) => button.Clean();
    }
}
