namespace Vell.Game.BattleUi;

// What there is to see.
public sealed partial class BattleResultPanel
{
    void ShowCurrencies()
    {
        earned.RemoveAll(static currency => currency.Amount == 0);
        if (earned.Count == 0)
        {
            gains.OffsetMin += new Vector2(0, ((UIRect)coinRewardCompTemplate.Transform.Parent!).Rect.Height * .75f);
            coinRewardCompTemplate.Object.Destroy();
            rewardComps.Clear();
        }
        while (rewardComps.Count < earned.Count)
            rewardComps.Add(instantiator.Copy(coinRewardCompTemplate, coinRewardCompTemplate.Transform.Parent));
        for (int i = 0; i < earned.Count; i++)
        {
            floatingCurrencyRewards.Add(new(gameHud, earned[i].Type, earned[i].Amount));
            rewardComps[i].Configure(earned[i]);
        }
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
        gains.Object.SetActive(activeVisualizers.Count + rewardComps.Count > 0);
    }
}
