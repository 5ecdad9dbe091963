using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.BattleUi;

public sealed partial class AlienSelectionPanel
{
    /// <summary>Opens panels, and knows what scripting wants of them.</summary>
    public sealed class Pool : MemoryPool<Config, AlienSelectionPanel>
    {
        readonly LensManager<Lens> skipLenses = new(), hideBattleCryLenses = new();
        readonly LensManager<IntLens> forceSelectionLenses = new();
        readonly List<AlienSelectionPanel> activePanels = [];

        /// <summary>A panel is through, whatever came of it.</summary>
        public event Action OnSelectionCompleted = () => { };

        /// <summary>The one that asks the player now.</summary>
        public AlienSelectionPanel? OpenPanel => activePanels.Find(static panel => panel.IsOpen);

        /// <summary>Who comes as soon as the present alien is free.</summary>
        public AlienInstanceRecipe? AwaitedAlien
        {
            get
            {
                foreach (var panel in activePanels)
                    if (panel.AwaitedAlien is { } alien) return alien;
                return null;
            }
        }

        int ForcedIndex => forceSelectionLenses.TypedLenses is [var first, ..] ? first.Value : -1;

        /// <summary>The battle begins with the first alien, and nobody is asked.</summary>
        public Lens RequestSkipLens() => skipLenses.CreateLens();

        /// <summary>Whether the selection before the fight is left out.</summary>
        public bool SkipSelection() => skipLenses.AnyLensesExist();

        public Lens RequestHideBattleCryLens() => hideBattleCryLenses.CreateLens();

        /// <summary>Only the alien at this place can be chosen, also in panels that are open.</summary>
        public IntLens RequestForceSelectionLens(int index)
        {
            var lens = forceSelectionLenses.CreateLens();
            lens.LoadLens(index);
            lens.Always(UpdatePanels);
            UpdatePanels();
            return lens;
        }

        /// <summary>The fight is over: whoever was chosen and has not come yet stays away.</summary>
        public void DismissAll()
        {
            for (int i = activePanels.Count - 1; i >= 0; i--) activePanels[i].Dismiss();
        }

        protected override void Spawned(Config config, AlienSelectionPanel panel)
        {
            activePanels.Add(panel);
            panel.Configure(config, ForcedIndex, hideBattleCryLenses.AnyLensesExist());
        }

        protected override void Despawned(AlienSelectionPanel panel)
        {
            activePanels.Remove(panel);
            OnSelectionCompleted();
        }

        void UpdatePanels()
        {
            foreach (var panel in activePanels) panel.UpdateForceButtons(ForcedIndex);
        }
    }
}
