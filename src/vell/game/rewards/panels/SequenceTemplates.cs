/*
 * Builds two screens as bare sequence screens, whose discarded out value means that nothing is
 * added to their content.
 */
namespace Vell.Game.Rewards;

static class SequenceTemplates
{
    [Template(SellItemPanel.Template)]
    static void Sale(TemplateNode node) => node.SequenceScreen<SellItemPanel>(out _);

    [Template(RewardVideoPanel.Template)]
    static void Video(TemplateNode node) => node.SequenceScreen<RewardVideoPanel>(out _);
}
