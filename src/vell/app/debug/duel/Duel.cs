/*
 * Lets the user pick the fighting aliens and fire abilities by hand. Start loads the abilities,
 * prepares the board, halts the AI, starts the combat and then builds the controls. The arrows
 * call ChooseAlien, and the ability rows call UseAbility for the acting side. The two methods
 * share chosenAliens, which holds each side's index into its team's aliens, so an ability belongs
 * to the alien chosen last, even if that one hasn't entered yet.
 */
using Vell.Framework.Localization;
using Vell.Game.Battle;
using Vell.Game.BattleUi;
using Vell.Game.Board;
using Vell.Game.Menu;
using Vell.Game.WorldMap;

namespace Vell.App.Debug;

/// <summary>Controls which aliens stand on the battle line and which abilities they use. Aliens are swapped at the next opportunity, as in a battle.</summary>
public sealed class Duel : Component
{
    [Inject] readonly VellCombatSystem combatSystem = null!;
    [Inject] readonly VellCharacterBattleManager fighters = null!;
    [Inject] readonly VellAbilityManager abilityManager = null!;
    [Inject] readonly VellAbility.Factory abilityFactory = null!;
    [Inject] readonly BuffManager buffs = null!;
    [Inject] readonly IEncounterInstance encounter = null!;
    [Inject] readonly IGridAction board = null!;
    [Inject] readonly TileManager tiles = null!;
    [Inject] readonly LocalizationHelper texts = null!;

    /// <summary>The index of each side's alien. It may still be waiting to enter.</summary>
    readonly int[] chosenAliens = [0, 0];
    /// <summary>
    /// Assigned by BuildControls. ChooseAlien writes to them, so it can't be called before Start
    /// has run.
    /// </summary>
    Label leftName = null!, rightName = null!;
    RowList abilityRows = null!;
    /// <summary>
    /// Has to agree with the first text of the button that switches sides, which is written out in
    /// BuildControls.
    /// </summary>
    Side actingSide = Side.Left;

    public VellCombatSystem CombatSystem => combatSystem;
    /// <summary>
    /// Empty until Start has run. The ability rows refer to it by index, so its order must stay the
    /// same afterwards.
    /// </summary>
    public VellAbilityScriptable[] Abilities { get; private set; } = [];

    /// <summary>Whether both sides have an alien on the battle line.</summary>
    public bool HasBegun => combatSystem.CombatPhaseManager.EncounterInfo.Current.Phase == VellCombatPhase.Combat;

    /// <summary>All aliens of the game; both teams have each of them.</summary>
    public IReadOnlyList<AlienInstanceRecipe> Aliens => encounter.LeftTeam.Aliens;

    /// <summary>Restores the health of both teams and removes all buffs.</summary>
    public void RestoreTeams()
    {
        buffs.ClearAll();
        // The meters limit the value to the full health.
        foreach (var side in Enum.GetValues<Side>()) combatSystem.GetTeamFacadeForSide(side).CombatTeam.TeamHealth.SetValue(int.MaxValue);
    }

    /// <summary>
    /// Runs any ability as if it were the chosen alien's own, at that alien's current star tier.
    /// Nothing here checks whether the alien has it. Callers can follow its progress through the
    /// returned ability.
    /// </summary>
    public VellAbility UseAbility(Side side, VellAbilityScriptable ability)
    {
        // The side serves as an index into an array of two, so its values have to be 0 and 1.
        var recipe = (side == Side.Left ? encounter.LeftTeam : encounter.RightTeam).Aliens[chosenAliens[(int)side]];
        var runningAbility = abilityFactory.Create(ability, recipe, side, recipe.Progress.StarTier.Current);
        runningAbility.RunAbility(resolveWhenFinish: new());
        return runningAbility;
    }

    /// <summary>
    /// The index must lie within the team's list, which the arrows ensure by wrapping around. The
    /// choice and the name change at once, but the swap itself is queued, so the label can be ahead
    /// of the battle line.
    /// </summary>
    public void ChooseAlien(Side side, int alienIndex)
    {
        chosenAliens[(int)side] = alienIndex;
        abilityManager.SetupAbilitiesForSide(side, alienIndex);
        StartRoutine(fighters.ChangeActiveForSide(side, alienIndex, queued: true));
        // The left team's list serves for both sides because the teams hold the same aliens in the
        // same order.
        NameLabelOf(side).Text = encounter.LeftTeam.Aliens[alienIndex].Representation.LocalizedName;
    }

    protected override void Start()
    {
        Abilities = [.. World.Resources.LoadAll<VellAbilityScriptable>("ScriptableObjects/Abilities")];
        // Some abilities change the board, so it needs tiles although it isn't drawn.
        tiles.SystemTiles = [.. encounter.LeftTeam.Aliens[0].Representation.AlienBase.AlienTiles];
        board.InitializeGrid(tilePattern: null);
        // Stops the AI of both sides for good, because nothing finishes the returned lens.
        combatSystem.RequestAis();
        // Comes after the request above, so that the AI is already held when the combat starts.
        combatSystem.StartCombat();
        BuildControls();
    }

    void BuildControls()
    {
        var page = new TemplateNode(new SceneObject("Controls"), Name, World.Resources).Layer(Layers.UI).Fill();
        page.Child("Night").StretchingArea(0, BattleLayout.BattlefieldHeight, ScreenInfo.CanvasWidth, BattleLayout.ConsoleHeight).Flat(Palette.Night);
        leftName = AddAlienChooser(page, 42, Side.Left);
        rightName = AddAlienChooser(page, 583, Side.Right);
        var actingSideButton = page.Child("Who").At(342, 1145, 440, 118).Button(KitColor.Amber, "Left side acts", size: 44);
        actingSideButton.OnClick += () =>
        {
            actingSide = actingSide.Opposite();
            actingSideButton.GetInChildren<Label>()!.Text = actingSide + " side acts";
        };

        abilityRows = page.Child("Abilities").StretchingArea(42, 1280, 1041, 890).ScrollRows(14, out var content);
        (abilityRows.Columns, abilityRows.Padding) = (3, new(4));
        // Three columns of 334 take up 1002 of the list's width of 1041, which leaves 39 for gaps
        // and padding.
        var row = content.Child("Ability").Rect(Anchor.Top, 0, 0, 334, 118);
        row.Button(KitColor.Violet, "", size: 32);
        abilityRows.Row = row.Object;
        AddHealthBar(page, 42, Side.Left);
        AddHealthBar(page, 583, Side.Right);
        // The page was created outside the scene, so its components get their injected fields
        // here. Controls that need injection, such as the health bars, have to be added before
        // this call.
        Object.Scene!.Container.InjectTree(page.Object);
        page.Transform.SetParent(Transform, keepWorldPlace: false);
        // A tap reads the acting side and the row's index at that moment, so the rows needn't be
        // rebuilt when the side changes.
        abilityRows.Show(Abilities.Length, (row, i) => row.GetInChildren<Label>(includeInactive: true)!.Text = NameOf(Abilities[i]),
            row => row.Get<Button>()!.OnClick += () => UseAbility(actingSide, Abilities[abilityRows.IndexOf(row)]));
    }

    /// <summary>
    /// Shows one side's health twice: as a fill image handed to VellHealthBarUI, and as numbers
    /// built from the same team's meter.
    /// </summary>
    void AddHealthBar(TemplateNode page, float x, Side side)
    {
        var bar = page.Child("Health").At(x, BattleLayout.BattlefieldHeight + 4, 500, 24);
        var fill = bar.Child("Fill").Fill().Picture("kit/frames/bar_fill_" + (side == Side.Left ? "player" : "enemy"), keepsShape: false);
        (fill.Type, fill.FillAmount) = (ImageType.Filled, 1);
        bar.Add<VellHealthBarUI>(bar => (bar.healthBar, bar.side) = (fill, side));
        DuelHealth.Build(page.Child("Numbers").At(x + 110, 1094, 280, 44), combatSystem.GetTeamFacadeForSide(side).CombatTeam.TeamHealth);
    }

    /// <summary>
    /// Returns the label so that ChooseAlien can rename it later. It begins with the first alien,
    /// to match the zeros in chosenAliens.
    /// </summary>
    Label AddAlienChooser(TemplateNode page, float x, Side side)
    {
        AddArrow("chevron_left", x, -1);
        AddArrow("chevron_right", x + 390, 1);
        return page.Child("Name").At(x + 110, 1010, 280, 110).Text(encounter.LeftTeam.Aliens[0].Representation.LocalizedName, TextStyles.Body);

        void AddArrow(string icon, float left, int step)
        {
            int count = encounter.LeftTeam.Aliens.Count;
            // Adding the count keeps the index from turning negative. With 5 aliens, going left
            // from 0 gives (0 - 1 + 5) % 5 = 4, and going right from 4 gives 10 % 5 = 0.
            page.Child(icon).At(left, 1010, 110, 110).RoundButton("kit/icons/" + icon).OnClick += () =>
                ChooseAlien(side, (chosenAliens[(int)side] + step + count) % count);
        }
    }

    Label NameLabelOf(Side side) => side == Side.Left ? leftName : rightName;

    /// <summary>
    /// The name is that of tier 1, although UseAbility runs the ability at the alien's own star
    /// tier.
    /// </summary>
    string NameOf(VellAbilityScriptable ability) => texts.GetLocalizedString(ability.GetNameLocalizationIdForTier(tier: 1), "content");
}
