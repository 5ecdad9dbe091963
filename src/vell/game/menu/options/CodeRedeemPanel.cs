/*
 * Takes a code from a text field, draws it in separate cells and redeems it. Each change of the
 * text goes through OnCodeChange, which cleans it, sets whether the button can be used and lets
 * ShowCode redraw the cells. Button and keyboard submit both end in AttemptRedeemCode, which shows
 * either the rewards or an error. The layout grows and shrinks with the length of the code.
 */
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Localization;
using Vell.Game.Online;
using Vell.Game.Profile;

namespace Vell.Game.Menu;

/// <summary>Lets the player enter a code, and shows the rewards for it.</summary>
public sealed class CodeRedeemPanel : DepthPanel
{
    internal const string Template = "Prefabs/UI/CodeRedeemPanel";

    /// <summary>The number of characters in a row. Longer codes need a second row.</summary>
    internal const int RowLength = 8;
    internal const float RowHeight = 170;

    [Authored] public TextField textField = null!;
    [Authored] public Button button = null!;
    /// <summary>
    /// The first row's cells come before the second row's, so the index of a cell is the index of
    /// its character.
    /// </summary>
    [Authored] public CodeCell[] cells = [];
    [Authored] public SceneObject secondRow = null!;

    /// <summary>Moved down when there is a second row. The panel grows by the same height.</summary>
    [Authored] public UIRect belowCode = null!;
    [Authored] public UIRect background = null!;

    [Inject] readonly GameCodeRedeemInterface codeRedeemInterface = null!;
    [Inject] readonly MenuRewardSequence.Factory rewardSequenceFactory = null!;
    [Inject] readonly OnlineGameModal.Factory modalFactory = null!;
    [Inject] readonly LocalizationHelper localizationHelper = null!;

    MenuRewardSequence? rewardSequence;
    string shownCode = "";
    /// <summary>
    /// What the cells and layout show at present. Both start as false, which fits the template,
    /// where the second row is inactive.
    /// </summary>
    bool hasSecondRow, showsCursor;

    public void AttemptRedeemCode()
    {
        string code = textField.Text;
        // Logs only the length, so that the code itself doesn't get into the log.
        Snitch.Log($"Attempting to redeem code: {code.Length} characters");
        codeRedeemInterface.RedeemCode(code).Done(result =>
        {
            // The text stays in the field after an error, so the player can correct it.
            if (result.Outcome != CodeRedeemOutcome.SuccessfullyClaimed)
            {
                ShowError(result.Outcome);
                return;
            }
            Snitch.Log("Successfully redeemed code!");
            rewardSequence ??= rewardSequenceFactory.Create(this);
            // The response is already here, but ShowSequence takes a promise, so it is wrapped in
            // a resolved one. The field is emptied however the sequence ends.
            rewardSequence.ShowSequence(new Deferred<GameProfileModificationResponse>().Resolve(result.Response!)).Always(() => textField.Text = "");
        });
    }

    protected override void Initialized()
    {
        base.Initialized();
        textField.OnChanged += OnCodeChange;
        textField.OnSubmit += _ =>
        {
            // Submitting from the keyboard doesn't go through the button, so the minimum length is
            // checked here by way of its state.
            if (button.Interactable) AttemptRedeemCode();
        };
    }

    protected override void BeforeActivation(PanelActivationContext context)
    {
        base.BeforeActivation(context);
        textField.Text = "";
        // Called directly, so that button and cells are reset even if the text was empty before
        // and setting it changes nothing.
        OnCodeChange("");
    }

    protected override void AfterActivation(PanelActivationContext context)
    {
        base.AfterActivation(context);
        textField.BeginEdit();
    }

    protected override void LateFrame()
    {
        // Editing can begin or end without a change of the text, so it is compared in each frame,
        // and the cells are redrawn only when it differs.
        if (showsCursor != textField.IsEditing) ShowCode();
    }

    void OnCodeChange(string typed)
    {
        // Upper case comes first, so small letters pass a list of capitals. Characters are
        // filtered before they are counted, so rejected ones don't use up the maximum length.
        // Cleaning a clean code changes nothing, which ends the recursion below after one more
        // pass.
        string code = string.Concat(typed.ToUpperInvariant().Where(codeRedeemInterface.CharacterWhiteList.Contains).Take(codeRedeemInterface.MaxCodeLength));
        if (code != typed)
        {
            // Raises OnChanged again, with the corrected text.
            textField.Text = code;
            return;
        }
        shownCode = code;
        button.Interactable = code.Length >= codeRedeemInterface.MinCodeLength;
        ShowCode();
    }

    /// <summary>
    /// Marks the cell for the next character while the field is edited. With 16 cells, 3 characters
    /// mark index 3, 8 mark index 7 in the still single row, 9 open the second row and mark index
    /// 9, and 16 mark index 15.
    /// </summary>
    void ShowCode()
    {
        showsCursor = textField.IsEditing;
        // When a row is full, there is no next cell: the last one is marked instead, to show that the code can still be corrected.
        int nextCell = Math.Min(shownCode.Length, (shownCode.Length > RowLength ? cells.Length : RowLength) - 1);
        for (int i = 0; i < cells.Length; i++) cells[i].Show(i < shownCode.Length ? shownCode[i].ToString() : "", showsCursor && i == nextCell);
        // The shift below is relative, so it may be applied only when the need for a second row
        // changes; otherwise it would add up with each character.
        if (hasSecondRow == shownCode.Length > RowLength) return;
        hasSecondRow = !hasSecondRow;
        secondRow.SetActive(hasSecondRow);
        // With the template's values, the ninth character moves the lower part from -560 to -730
        // and stretches the background from 930 to 1100. Going back to eight undoes both.
        float shift = hasSecondRow ? RowHeight : -RowHeight;
        belowCode.AnchoredPosition -= new Vector2(0, shift);
        background.SizeDelta += new Vector2(0, shift);
    }

    /// <summary>
    /// Outcomes without a text of their own are reported as a failed request.
    /// </summary>
    void ShowError(CodeRedeemOutcome outcome) => modalFactory.Create(new()
    {
        title = UIText.Menu("panel_code_redeem_failed").Localize(localizationHelper),
        message = UIText.Menu(outcome switch
        {
            CodeRedeemOutcome.InvalidCode => "panel_code_redeem_invalid_code",
            CodeRedeemOutcome.CodeAlreadyUsed => "panel_code_redeem_code_in_use",
            CodeRedeemOutcome.FailedToGrantRewards => "panel_code_redeem_content_not_found",
            _ => "panel_code_redeem_request_failed",
        }).Localize(localizationHelper),
        confirm = UIText.Menu("element_purchasebutton_confirm").Localize(localizationHelper),
    });

    public sealed class Factory(DepthPanelServices services) : Factory<CodeRedeemPanel>(services, Template)
    {
        public CodeRedeemPanel Create(Action onClose) => Open(onClose);
    }
}
