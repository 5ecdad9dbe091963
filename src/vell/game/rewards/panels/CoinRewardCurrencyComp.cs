using System.Collections;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Menu;
using Vell.Game.Services;

namespace Vell.Game.Rewards;

/// <summary>An amount of one currency that the player has received.</summary>
public sealed class CoinRewardCurrencyComp : VantrelInitializableBehaviour
{
    const int MaxFlyingCoins = 12;

    static readonly CornerColors gold = CornerColors.Vertical(Color.White, Color.FromHex("#FFE9A8"));
    static readonly CornerColors pink = CornerColors.Vertical(Color.White, Color.FromHex("#F7C8FF"));

    [Authored] public Label textMesh = null!;

    /// <summary>One or more copies of the currency's icon. Flying coins start from the first one.</summary>
    [Authored] public Image[] icons = [];

    /// <summary>Replaces the number once the whole amount has left.</summary>
    [Authored] public SceneObject doneSign = null!;

    /// <summary>Triggers the effects when the amount starts to leave.</summary>
    [Authored] public BaseDispatcher? burstDispatcher;
    [Authored] public OnActionCreateParticleEffect particleCreator = null!;
    [Authored] public AudioClip? gainCoinClip;
    [Authored] public AudioClip? gainGemClip;

    [Inject] readonly AudioPlayer audioPlayer = null!;
    [Inject] readonly InterfaceAnimationSpeedController speedController = null!;
    [InjectOptional] readonly GameHud? hud;

    /// <summary>Null where amounts don't fly to a total.</summary>
    CoinFlight? flight;
    Currency currency = new(CurrencyType.BasicCurrency, 0);

    bool IsPremium => currency.Type == CurrencyType.PremiumCurrency;

    public void Configure(Currency currency)
    {
        Initialize();
        this.currency = currency;
        particleCreator.Profile = World.Resources.Load<ParticleEffectScriptable>("ScriptableObjects/ParticleEffects/" + (IsPremium ? "MoneyBurst" : "CoinBurst"));
        textMesh.Style = textMesh.Style with { Fill = IsPremium ? pink : gold };
        foreach (var icon in icons) icon.Sprite = World.Resources.Load<Sprite>("kit/icons/currency_" + (IsPremium ? "premium" : "basic"));
        SetText(currency.Amount);
    }

    public void SetText(int amount)
    {
        textMesh.Text = "+" + Numbers.Format(amount);
        ShowDone(false);
    }

    /// <summary>Counts the amount down to 0, then resolves.</summary>
    /// <param name="speed">The fraction of the amount that leaves per second.</param>
    public IPromise StartCoinAnimation(float speed)
    {
        var completion = new Deferred();
        StartRoutine(Count(speed, completion));
        return completion;
    }

    public void Burst()
    {
        if (burstDispatcher.IsAlive()) burstDispatcher.Dispatch();
        if (flight.IsAlive() && hud.IsAlive() && hud.GetCurrencyIcon(currency.Type) is { } goal)
            flight.Send(icons[0].Sprite, Math.Min(currency.Amount, MaxFlyingCoins), icons[0].Transform, goal, speedController.GetSequencePanelSpeed());
    }

    public void Clear() => particleCreator.Clear();

    protected override void Initialized() => flight = Object.GetInParents<SequencePanel>(includeInactive: true)?.Object.GetInChildren<CoinFlight>(includeInactive: true);

    IEnumerator Count(float speed, Deferred completion)
    {
        Burst();
        using (audioPlayer.PlayLoopingClip(IsPremium ? gainGemClip : gainCoinClip, CVXAudioClipType.Menu, volume: 1))
            for (float progress = 0; progress < 1;)
            {
                progress = Math.Clamp(progress + World.Time.Delta * speed * speedController.GetSequencePanelSpeed(), 0, 1);
                SetText((int)Math.Round((1 - (double)progress) * currency.Amount));
                yield return null;
            }
        ShowDone(true);
        completion.Resolve();
    }

    void ShowDone(bool isDone)
    {
        doneSign.SetActive(isDone);
        textMesh.Object.SetActive(!isDone);
    }
}
