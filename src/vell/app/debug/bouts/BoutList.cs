/*
 * Fills a scrolling list with the bouts that TrialBout finds and starts the one that is tapped.
 * Start loads the bouts, lays out one row as a template and lets the row list set names and tap
 * handlers. A tap calls Fight, which makes the bout the pending battle and then loads the battle
 * scene.
 */
using Vell.Game.Menu;
using Vell.Game.WorldMap;

namespace Vell.App.Debug;

/// <summary>A list with a row for each bout. After a bout the game returns to this list.</summary>
public sealed class BoutList : Component
{
    [Inject] readonly Container services = null!;
    [Inject] readonly AsyncLoadManager loadManager = null!;

    TrialBout[] bouts = [];

    public void Fight(TrialBout bout)
    {
        var boutsScene = new SceneSetting { Scene = new(BoutsScene.Name) };
        // The battle has to be pending before the scene is loaded. Winning through and aborting
        // both lead back to this list.
        bout.MakeNextBattle(services).EncounterSource = new EncounterSourceAdHoc(sceneToAdvanceTo: boutsScene, sceneToAbortTo: boutsScene);
        loadManager.TryLoadSceneAsync(BattleScene.Name);
    }

    protected override void Start()
    {
        bouts = [.. TrialBout.GetLastBoutsOfPlanets(World.Resources), .. TrialBout.GetOtherBoutsWithRules(World.Resources)];
        var page = new TemplateNode(new SceneObject("Bouts"), BoutsScene.Name, World.Resources).Layer(Layers.UI).Fill();
        page.Child("Title").At(182, 30, 760, 140).TitlePanel("Bouts");
        var rows = page.Child("Rows").StretchingArea(42, 220, 1041, 1982).ScrollRows(16, out var content, new(0, 10, 0, 60));
        var row = content.Child("Bout").Rect(Anchor.Top, 0, 0, 1041, 150);
        row.MakeTappable();
        row.Child("Text").Fill(60, 0, 60, 8).Text("", TextStyles.Section, TextAlign.Left);
        rows.Row = row.Object;
        page.Transform.SetParent(Transform, keepWorldPlace: false);
        // A row's index is also its bout's index, so the array must keep its order once the rows
        // are shown.
        rows.Show(bouts.Length, (row, i) => row.GetInChildren<Label>()!.Text = bouts[i].Name, row => row.Get<Button>()!.OnClick += () => Fight(bouts[rows.IndexOf(row)]));
    }
}
