using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.BattleUi;

public sealed partial class AlienSelectionPanel
{
    /// <summary>Opens the panels, and restricts them as scripted battles request.</summary>
    public sealed class Pool : MemoryPool<Config, AlienSelectionPanel>
    {
        readonly LensManager<Lens> skipLenses = new(), hideBattleCryLenses = new();
        readonly LensManager<IntLens> forceSelectionLenses = new();
        readonly List<AlienSelectionPanel> activePanels = [];

        /// <summary>Raised when a panel is done, whether an alien was chosen or not. After a choice, that is when the alien has been swapped.</summary>
        public event Action OnSelectionCompleted = () => { };

        /// <summary>The panel that is waiting for the player's choice. Null if there is none.</summary>
        public AlienSelectionPanel? OpenPanel => activePanels.Find(static panel => panel.IsOpen);

        /// <summary>The chosen alien that will enter as soon as the current one is free. Null if there is none.</summary>
        public AlienInstanceRecipe? AwaitedAlien
        {
            get
            {
                foreach (var panel in activePanels)
                    if (panel.AwaitedAlien is { } alien) return alien;
                return null;
            }
        }

        /// <summary>The index of the only alien that can be chosen, or -1 for any.</summary>
        int ForcedIndex => forceSelectionLenses.TypedLenses is [var first, ..] ? first.Value : -1;

        /// <summary>Until the returned lens finishes, battles begin with the first alien, without a selection.</summary>
        public Lens RequestSkipLens() => skipLenses.CreateLens();

        /// <summary>Whether the selection before the battle is skipped.</summary>
        public bool SkipSelection() => skipLenses.AnyLensesExist();

        /// <summary>Until the returned lens finishes, new panels don't show the abilities that aliens use when they enter.</summary>
        public Lens RequestHideBattleCryLens() => hideBattleCryLenses.CreateLens();

        /// <summary>Until the returned lens finishes, only the alien with this index can be chosen, even in panels that are already open.</summary>
        public IntLens RequestForceSelectionLens(int index)
        {
            var lens = forceSelectionLenses.CreateLens();
            lens.LoadLens(index);
            lens.Always(UpdatePanels);
            UpdatePanels();
            return lens;
        }

        /// <summary>Closes all panels when the battle is over. A chosen alien that hasn't entered yet doesn't come any more.</summary>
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
