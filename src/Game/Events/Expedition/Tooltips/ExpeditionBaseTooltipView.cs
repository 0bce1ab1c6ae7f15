/*
 * Fills a tooltip from the components in its payload. InitializeTooltip keeps a text and a button
 * here and hands anything else to SetComponentData for derived views; Compose runs last, when all
 * components are known. A click returns through OnButtonClick to the button's data.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Interface.Widgets.Tooltips;

namespace Oravine.Game.Events.Expedition.Tooltips;

/// <summary>A tooltip over the map, with a text and a button. Its heirs show what else the data hold.</summary>
public class ExpeditionBaseTooltipView : TooltipView<ExpeditionTooltipPayload>
{
    private IExpeditionBlockController _blockController = null!;

    public LocalizedText? TextLabel { get; init; }

    public Button? ActionButton { get; init; }

    /// <summary>Lies where pop-ups lie, and not where the template has put it.</summary>
    public bool AssignPopupLayer { get; init; }

    protected ExpeditionTooltipData Data { get; private set; } = null!;

    /// <summary>
    /// Null when the payload holds no text; with several, the last one counts.
    /// </summary>
    protected DynamicUiTextData? TextData { get; private set; }

    protected DynamicUiButtonData? ButtonData { get; private set; }

    [Inject]
    public void InjectBlock(IExpeditionBlockController blockController) => _blockController = blockController;

    public override void SetCanvasOrder(int sortingOrder)
    {
        if (AssignPopupLayer)
            base.SetCanvasOrder(sortingOrder);
    }

    public void OnButtonClick()
    {
        // A click during lobby animations is dropped and not kept for later. Without button data
        // nothing happens either.
        if (!_blockController.IsLobbyAnimationsPlaying)
            ButtonData?.InvokeButtonClicked();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // Subscribed at creation and not per payload, so filling the view again adds no second
        // listener; the handler reads ButtonData when the click comes.
        ActionButton?.Clicked += OnButtonClick;
    }

    /// <summary>
    /// Sealed so that the order of the steps holds for derived views, which add their part through
    /// SetComponentData and Compose.
    /// </summary>
    protected sealed override void InitializeTooltip(ExpeditionTooltipPayload data)
    {
        base.InitializeTooltip(data);
        Data = data.Data;
        foreach (var component in Data.ComponentData)
        {
            switch (component)
            {
                case DynamicUiTextData text:
                    TextData = text;
                    break;
                case DynamicUiButtonData button:
                    ButtonData = button;
                    // Only a SmallButton takes the label; another kind of button keeps the
                    // template's text.
                    if (button.Label is { } label)
                        (ActionButton as SmallButton)?.Text = label;
                    break;
                default:
                    SetComponentData(component);
                    break;
            }
        }

        // Sent before Compose, so a listener can't count on the contents being shown yet.
        SignalBus.Get<ExpeditionToolTipOpenedSignal>().Invoke(Data.InteractionId);
        // A template's button is hidden when the payload brings no data for it.
        ActionButton?.Active = ButtonData != null;
        Compose();
    }

    /// <summary>Takes what is neither a text nor a button.</summary>
    protected virtual void SetComponentData(IDynamicUiComponentData? data)
    {
    }

    /// <summary>Shows all that was taken.</summary>
    protected virtual void Compose()
    {
        // Without a text the label keeps what the template gave it.
        if (TextData != null)
            TextLabel?.SetNonLocalizedText(TextData.Text);
    }
}
