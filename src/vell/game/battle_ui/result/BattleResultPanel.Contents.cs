namespace Vell.Game.BattleUi;

// What there is to see.
public sealed partial class BattleResultPanel
{
    void ShowCurrencies()
    {
        earnedCurrencies.RemoveAll(static currency => currency.Amount == 0);
        if (earnedCurrencies.Count == 0)
        {
            gains.OffsetMin += new Vector2(0, ((UIRect)coinRewardCompTemplate.Transform.Parent!).Rect.Height * .75f);
            coinRewardCompTemplate.Object.Destroy();
            rewardComps.Clear();
        }
        while (rewardComps.Count < earnedCurrencies.Count)
            rewardComps.Add(instantiator.Copy(coinRewardCompTemplate, coinRewardCompTemplate.Transform.Parent));
        for (int i = 0; i < earnedCurrencies.Count; i++)
        {
            floatingCurrencyRewards.Add(new(gameHud, earnedCurrencies[i].Type, earnedCurrencies[i].Amount));
            rewardComps[i].Configure(earnedCurrencies[i]);
        }
    }

    /// <summary>Only guests fought: the row of currencies has the box for itself.</summary>
    void LeaveOutAliens()
    {
        var (aliens, currencies) = ((UIRect)expAreaHandle.Transform, (UIRect)rewardComps[0].Transform.Parent!);
        var room = new Vector2(0, aliens.OffsetMax.Y - currencies.OffsetMax.Y);
        gains.OffsetMax -= room;
        currencies.OffsetMax += room;
        currencies.OffsetMin += room;
    }

    /// <summary>Those who learned something; after a defeat the whole team.</summary>
    void ShowAliens(Dictionary<string, int> experience)
    {
        string[] ids = IsVictory ? [.. experience.Keys] : [.. inventory.GetEquipedAliens().Select(static alien => alien.ItemInformation.InstanceID)];
        foreach (string id in ids)
        {
            if (inventoryUI.GetWrappedItem(id) is not { Data: SelectableAlienWrapper wrapper } shown) continue;
            shownAliens.Add(shown);
            var holder = torkExpVisuzlicerHolders[activeVisualizers.Count];
            holder.Object.SetActive(true);
            var visualizer = instantiator.Copy(torkExpVisualizerTemplate, holder);
            visualizer.Object.SetActive(true);
            visualizer.Configure(wrapper, experience.GetValueOrDefault(id), this);
            activeVisualizers.Add(visualizer);
        }
        expAreaHandle.SetActive(activeVisualizers.Count > 0);
        if (activeVisualizers.Count == 0 && rewardComps.Count > 0) LeaveOutAliens();
        gains.Object.SetActive(activeVisualizers.Count + rewardComps.Count > 0);
    }
}
