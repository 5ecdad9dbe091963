namespace Vell.Game.Rewards;

static class SequenceTemplates
{
    [Template(RewardPanel.Template)]
    static void Reward(TemplateNode node) => node.SequenceScreen<RewardPanel>(out _);

    [Template(CoinRewardPanel.Template)]
    static void Coins(TemplateNode node) => node.SequenceScreen<CoinRewardPanel>(out _);

    [Template(SellItemPanel.Template)]
    static void Sale(TemplateNode node) => node.SequenceScreen<SellItemPanel>(out _);

    [Template(RewardVideoPanel.Template)]
    static void Video(TemplateNode node) => node.SequenceScreen<RewardVideoPanel>(out _);

    [Template(UnlockPanel.Template)]
    static void Unlock(TemplateNode node) => node.SequenceScreen<UnlockPanel>(out _);
}
