/*
 * Fills the box of gains when the panel is configured. ShowCurrencies runs first and puts
 * earnedCurrencies, floatingCurrencyRewards and rewardComps in one shared order, which collecting
 * and the video reward rely on later. ShowAliens then adds the visualizers and uses both counts to
 * decide whether to call RemoveAlienArea or hide the box.
 */
namespace Vell.Game.BattleUi;

// The contents of the panel: currencies and aliens.
public sealed partial class BattleResultPanel
{
    void ShowCurrencies()
    {
        earnedCurrencies.RemoveAll(static currency => currency.Amount == 0);
        if (earnedCurrencies.Count == 0)
        {
            // Shrinks the box by most of the row that stays empty.
            gains.OffsetMin += new Vector2(0, ((UIRect)coinRewardCompTemplate.Transform.Parent!).Rect.Height * .75f);
            coinRewardCompTemplate.Object.Destroy();
            // With no counters left, the loops below do nothing and the panel later skips the
            // collecting step.
            rewardComps.Clear();
        }
        // The template itself is the first counter, so three currencies need only two copies.
        while (rewardComps.Count < earnedCurrencies.Count)
            rewardComps.Add(instantiator.Copy(coinRewardCompTemplate, coinRewardCompTemplate.Transform.Parent));
        for (int i = 0; i < earnedCurrencies.Count; i++)
        {
            floatingCurrencyRewards.Add(new(gameHud, earnedCurrencies[i].Type, earnedCurrencies[i].Amount));
            rewardComps[i].Configure(earnedCurrencies[i]);
        }
    }

    /// <summary>Shrinks the box to the row of currencies, because only guest aliens fought.</summary>
    void RemoveAlienArea()
    {
        var (aliens, currencies) = ((UIRect)expAreaHandle.Transform, (UIRect)rewardComps[0].Transform.Parent!);
        // With the aliens' top at -20 and the row's at -320, this is 300: the box's top drops by
        // 300 and the row rises to -20.
        var rowOffset = new Vector2(0, aliens.OffsetMax.Y - currencies.OffsetMax.Y);
        gains.OffsetMax -= rowOffset;
        currencies.OffsetMax += rowOffset;
        currencies.OffsetMin += rowOffset;
    }

    /// <summary>Shows the aliens that gained experience, or the whole team after a defeat.</summary>
    void ShowAliens(Dictionary<string, int> experience)
    {
        string[] ids = IsVictory ? [.. experience.Keys] : [.. inventory.GetEquipedAliens().Select(static alien => alien.ItemInformation.InstanceID)];
        foreach (string id in ids)
        {
            if (inventoryUI.GetWrappedItem(id) is not { Data: SelectableAlienWrapper wrapper } itemLens) continue;
            shownAliens.Add(itemLens);
            // Counts visualizers, not ids, so a skipped alien leaves no empty holder.
            var holder = torkExpVisuzlicerHolders[activeVisualizers.Count];
            holder.Object.SetActive(true);
            var visualizer = instantiator.Copy(torkExpVisualizerTemplate, holder);
            visualizer.Object.SetActive(true);
            // An alien without an entry gets 0 experience.
            visualizer.Configure(wrapper, experience.GetValueOrDefault(id), this);
            activeVisualizers.Add(visualizer);
        }
        expAreaHandle.SetActive(activeVisualizers.Count > 0);
        if (activeVisualizers.Count == 0 && rewardComps.Count > 0) RemoveAlienArea();
        gains.Object.SetActive(activeVisualizers.Count + rewardComps.Count > 0);
    }
}
