/*
 * Explains how many wins the super booster takes, in a pop-up that a button over the whole view
 * closes. Initialize puts the number into the first step, ShowAsync reports the impression, and
 * OnTapToContinue reports the closing before it closes.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Play.Boosters.SuperBooster.Lobby;

public sealed record SuperBoosterInfoPopupData(int WinsRequired);

/// <summary>Explains the booster over the pop-up before a level. A tap anywhere closes it.</summary>
public sealed class SuperBoosterInfoPopup : PopupViewBase, IPopupDataInitializable<SuperBoosterInfoPopupData>
{
    private const string Template = "Popups/SuperBoosterInfo";

    /// <summary>
    /// The template's key as an asset, through which callers can ask for this pop-up; the key
    /// itself stays private.
    /// </summary>
    public static readonly ResourceAsset Asset = new(Template);

    private readonly Label _step1Text = MessageLayout.Message();

    public void Initialize(SuperBoosterInfoPopupData data) =>
        _step1Text.Text = Text.Of("vi_super_booster_info_step_1", "Pass<#FFD539> {0} </color>Levels", data.WinsRequired);

    // A tap may close it before it has come in.
    public override Task ShowAsync()
    {
        SignalBus.Get<FeatureInfoPopupImpressionSignal>().Invoke(SuperBoosterConsts.SuperChameleon);
        return base.ShowAsync();
    }

    public void OnTapToContinue()
    {
        // The button can still be tapped after the pop-up has closed. Without this check a second
        // tap would report another closing.
        if (IsClosed)
            return;
        SignalBus.Get<FeatureInfoPopupClosedSignal>().Invoke(SuperBoosterConsts.SuperChameleon);
        Close();
    }

    [Template(Template)]
    private static SceneObject Build()
    {
        var view = new SuperBoosterInfoPopup();
        // No close action is given to the layout, as the full-size button takes that part.
        var root = MessageLayout.Build(
            view, "Super booster info", Text.Of("SUPER_BOOSTER_TITLE"), null,
            MessageLayout.Icon("icons/super-booster"), view._step1Text, MessageLayout.Message(Text.Of("SUPER_BOOSTER_INFO_SLOT")),
            new Label(Text.Of("TUTORIAL_TAP_TO_GO_ON")) { Size = new(700, 60), Style = Lettering.Heavy(44), Color = Palette.Lilac });
        // It is added after the content and fills the root. The fixed scale and the missing hover
        // answer keep so large a button from visibly reacting to the pointer.
        root.Add(new Button("Tap to continue", view.OnTapToContinue) { Inset = default, PressedScale = 1, AnswersHover = false });
        return root;
    }
}
