using System.Collections;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Menu;
using Vell.Game.Services;

namespace Vell.Game.Rewards;

/// <summary>An amount of one currency that came.</summary>
public sealed class CoinRewardCurrencyComp : VantrelInitializableBehaviour
{
    const string Effects = "ScriptableObjects/ParticleEffects/";
    const int MostCoins = 12;

    static readonly CornerColors gold = CornerColors.Vertical(Color.White, Color.FromHex("#FFE9A8"));
    static readonly CornerColors pink = CornerColors.Vertical(Color.White, Color.FromHex("#F7C8FF"));

    [Authored] public Label textMesh = null!;

    /// <summary>The currency's sign, as often as it lies there.</summary>
    [Authored] public Image[] icons = [];

    /// <summary>Takes the number's place when all of it has left.</summary>
    [Authored] public SceneObject doneSign = null!;

    /// <summary>Sets off what happens when the amount begins to leave.</summary>
    [Authored] public BaseDispatcher? burstDispatcher;
    [Authored] public OnActionCreateParticleEffect particleCreator = null!;
    [Authored] public AudioClip? gainCoinClip;
    [Authored] public AudioClip? gainGemClip;

    [Inject] readonly AudioPlayer audioPlayer = null!;
    [Inject] readonly InterfaceAnimationSpeedController speedController = null!;
    [InjectOptional] readonly GameHud? hud;

    /// <summary>Only where amounts fly away.</summary>
    CoinFlight? flight;
    Currency currency = new(CurrencyType.BasicCurrency, 0);

    bool IsPremium => currency.Type == CurrencyType.PremiumCurrency;

    public void Configure(Currency currency)
    {
        Initialize();
        this.currency = currency;
        particleCreator.Profile = World.Resources.Load<ParticleEffectScriptable>(Effects + (IsPremium ? "MoneyBurst" : "CoinBurst"));
        textMesh.Style = textMesh.Style with { Fill = IsPremium ? pink : gold };
        foreach (var icon in icons) icon.Sprite = World.Resources.Load<Sprite>("kit/icons/currency_" + (IsPremium ? "premium" : "basic"));
        SetText(currency.Amount);
    }

    public void SetText(int amount)
    {
        textMesh.Text = "+" + Numbers.Group(amount);
        ShowDone(false);
    }

    /// <summary>Runs the amount down to nothing; resolves when it has arrived.</summary>
    /// <param name="speed">The part of it that leaves in a second.</param>
    public IPromise StartCoinAnimation(float speed)
    {
        var ended = new Deferred();
        StartRoutine(Count(speed, ended));
        return ended;
    }

    public void Burst()
    {
        if (burstDispatcher.IsAlive()) burstDispatcher.Dispatch();
        if (flight.IsAlive() && hud.IsAlive() && hud.GetCurrencyIcon(currency.Type) is { } goal)
            flight.Send(icons[0].Sprite, Math.Min(currency.Amount, MostCoins), icons[0].Transform, goal, speedController.GetSequencePanelSpeed());
    }

    public void Clear() => particleCreator.Clear();

    protected override void Initialized() => flight = Object.GetInParents<SequencePanel>(includeInactive: true)?.Object.GetInChildren<CoinFlight>(includeInactive: true);

    IEnumerator Count(float speed, Deferred ended)
    {
        Burst();
        using (audioPlayer.PlayLoopingClip(IsPremium ? gainGemClip : gainCoinClip, CVXAudioClipType.Menu, 1))
            for (float part = 0; part < 1;)
            {
                part = Math.Clamp(part + World.Time.Delta * speed * speedController.GetSequencePanelSpeed(), 0, 1);
                SetText((int)Math.Round((1 - (double)part) * currency.Amount));
                yield return null;
            }
        ShowDone(true);
        ended.Resolve();
    }

    void ShowDone(bool isDone)
    {
        doneSign.SetActive(isDone);
        textMesh.Object.SetActive(!isDone);
    }
}
