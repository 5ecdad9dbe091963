/*
 * Builds the screen for entering codes and fills in the references that CodeRedeemPanel works
 * with. The text field sits on the node of the first row, while the characters are shown by the
 * cells from AddCells. Positions here are those for a single row; the panel shifts them itself
 * when a code needs the second one.
 */
namespace Vell.Game.Menu;

static class CodeRedeemTemplate
{
    /// <summary>
    /// The distance runs from left edge to left edge. Cells are 122 wide, so neighbours overlap by
    /// 6.
    /// </summary>
    const float CellDistance = 116, GroupGap = 58;
    const int CellsPerGroup = CodeRedeemPanel.RowLength / 2;

    [Template(CodeRedeemPanel.Template)]
    static void CodeRedeem(TemplateNode node)
    {
        var panel = node.DepthScreen<CodeRedeemPanel>(out var safeArea, out var body);
        safeArea.ScreenTitle(UIText.Menu("panel_code_redeem"));
        var background = body.Child("Panel").Rect(Anchor.Top, 0, -24, 1041, 930).Panel();
        panel.background = background.UIRect;
        background.Child("Glow").Rect(Anchor.Top, 0, 60, 600, 600).Picture("kit/fx/glow_amber").Color = Color.White.WithAlpha(.6f);
        background.Child("Ticket").Rect(Anchor.Top, 0, -72, 240, 240).Picture("kit/icons/ticket");

        var code = background.Child("Code").Rect(Anchor.Top, 0, -380, 1000, 158);
        code.Add<TouchArea>();
        panel.textField = code.Add<TextField>(field => field.Moves = false);
        // Starts 170 down, 12 below the first row, which is 158 high. As it lies outside that
        // row's rectangle, it gets a touch area of its own.
        var secondRow = code.Child("Second", active: false).Rect(Anchor.Top, 0, -CodeRedeemPanel.RowHeight, 1000, 158);
        secondRow.Add<TouchArea>();
        panel.secondRow = secondRow.Object;
        // AddCells is an iterator: the cells are built only while the spread runs through it,
        // first row first.
        panel.cells = [.. AddCells(code), .. AddCells(secondRow)];

        // Hint and button share this node, so the panel can move both at once. It starts 22 below
        // the code, and the same 22 remain when a second row pushes it down.
        var belowCode = background.Child("Below").Rect(Anchor.Top, 0, -560, 933, 310);
        panel.belowCode = belowCode.UIRect;
        belowCode.Child("Hint").Strip(Anchor.Top, 60, -14).Text(UIText.Menu("panel_code_redeem_hint"), TextStyles.Label);
        panel.button = belowCode.Child("Redeem").Strip(Anchor.Top, 172, -128).Button(KitColor.Amber, UIText.Menu("element_purchasebutton_confirm"), size: 60);
        panel.button.Calls.Add(panel.AttemptRedeemCode);

        safeArea.AddHost(animation: "ranged", 520, 2020);
        var letter = safeArea.Child("Letter").At(628, 1676, 206, 206).Centered();
        letter.Transform.LocalEulerAngles = new(0, 0, -9);
        letter.Picture("kit/icons/letter");
    }

    /// <summary>Builds a row of two groups with four cells each.</summary>
    static IEnumerable<CodeCell> AddCells(TemplateNode row)
    {
        row.Child("Dash").Rect(Anchor.Center, 0, 0, 28, 9).Flat(Color.FromHex("#A997FF")).RaycastTarget = false;
        for (int i = 0; i < CodeRedeemPanel.RowLength; i++)
        {
            // Index 3 starts at 352 and ends at 474, index 4 starts at 526 after the gap, which
            // leaves room for the dash around 500. Index 7 ends at 996, so the row of 1000 has a
            // margin of 4 on both sides.
            var cell = row.Child("Cell").Rect(Anchor.Left, 4 + i * CellDistance + (i < CellsPerGroup ? 0 : GroupGap), 0, 122, 158);
            var frame = cell.Picture("kit/frames/code_cell");
            var text = cell.Child("Text").Fill(8, 0, 8, 14).Text("", TextStyles.Display(74));
            yield return cell.Add<CodeCell>(codeCell =>
                (codeCell.frame, codeCell.character, codeCell.usualFrame, codeCell.activeFrame) = (frame, text, cell.Sprite("kit/frames/code_cell"), cell.Sprite("kit/frames/code_cell_active")));
        }
    }
}
