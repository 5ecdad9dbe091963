using Kestra.Vantrel.Util.Lenses;
using Vell.App;
using Vell.Game.Menu;
using Vell.Tests.Menu;

namespace Vell.Tests.Rewards;

public sealed class SequencePanelTests : IDisposable
{
    readonly PieceScene scene = new();
    readonly SequencePanelService service;

    public SequencePanelTests()
    {
        scene.Services.Bind<GameHud>().ToComponentOfTemplate(GameHud.Template).Single();
        scene.Services.Bind<NavOverlay>().ToComponentOfTemplate(NavOverlay.Template).Single();
        scene.Services.Install<SequencePanelInstaller>();
        scene.Services.Resolve<Inventory>().SetCurrency(CurrencyType.PremiumCurrency, 100);
        service = scene.Services.Resolve<SequencePanelService>();
        scene.Test.Step();
    }

    public void Dispose() => scene.Dispose();

    int ShownGems => int.Parse(scene.Services.Resolve<GameHud>().Object.GetAllInChildren<CurrencyDisplay>()
        .Single(display => display.CurrencyType == CurrencyType.PremiumCurrency).AmountText.Text);

    T? Panel<T>() where T : SequencePanel => scene.Scene.Roots.SelectMany(root => root.GetAllInChildren<T>()).FirstOrDefault(panel => !panel.IsComplete);

    [Fact]
    public void Sales_are_asked_one_by_one_while_the_purse_shows_what_they_would_bring()
    {
        var answer = service.RequestSell(new(CurrencyType.PremiumCurrency, 50), [Sale("a"), Sale("b"), Sale("c")], null);
        scene.Test.Seconds(1);
        Assert.Equal(50, ShownGems);

        Panel<SellItemPanel>()!.CompletionPromise.Resolve();
        scene.Test.Seconds(1);
        Assert.Equal(80, ShownGems);

        Panel<SellItemPanel>()!.Cancel();
        scene.Test.Seconds(1);
        Assert.Equal("Failed to sell", answer.Error!.Message);
        Assert.Equal(100, ShownGems);
        Assert.Null(Panel<SellItemPanel>());

        static SellItemPanel.Config Sale(string id) => new(SellItemPanel.InventoryFullType.ALIEN, id, new(CurrencyType.PremiumCurrency, 30));
    }

    [Fact]
    public void The_music_comes_back_when_the_scene_ends_during_an_offer()
    {
        var music = scene.Services.Resolve<AudioPlayer>().MusicBackgroundVolLensManager;
        service.RewardedVideoSequenceBattleDoubler(null, [new(CurrencyType.BasicCurrency, 10)]);
        Assert.True(music.AnyLensesExist());

        service.Object.Destroy();
        scene.Test.Step(2);
        Assert.False(music.AnyLensesExist());
    }
}
