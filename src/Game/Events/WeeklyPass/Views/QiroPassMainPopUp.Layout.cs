using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Events.WeeklyPass.Views;

// From top to bottom: scenery with the bank, the bar of the present step, the list of steps, and the loyalty tickets.
public sealed partial class QiroPassMainPopUp
{
    private const float HeaderHeight = 830;
    private const float BarHeight = 168;
    private const float FootHeight = 176;
    private const float CollectAllHeight = 260;

    private static readonly Mould BarGround = Moulds.Bar with { Radius = 0, Outline = 0, Drop = 10, Blur = 12, DropColor = Palette.Night.WithAlpha(0.5f) };
    private static readonly Mould FootGround = Moulds.Bar with { Radius = 0, Outline = 0, Drop = -10, Blur = 12, DropColor = Palette.Night.WithAlpha(0.5f) };

    private readonly Element _area;

    private QiroPassMainPopUp()
    {
        _qiroPassMainPopUpFlowManager = new(
            _mainStepProgressController, _qiroPassStepsPanel.ScrollRectMover, _qiroPassStepsPanel, _qiroPassBankController, this);
        _collectAllButton = new(Text.Of("QIRO_PASS_COLLECT_ALL"), CollectAllGiftsAndCloseScreen) { Name = "Collect all", Active = false };
        var scenery = new SceneryHeader("headers/weekly-pass", HeaderHeight);
        _assetSelector = new(scenery);
        scenery.Content =
        [
            _particles, .. _qiroPassHeaderViewer.Elements, _qiroPassBankController.Button.At(Side.Top, 0, -350),
            _qiroPassPremiumActivateButton.Button.At(Side.Bottom, 0, 34), _qiroPassActiveTicket.Badge.At(Side.Bottom, 0, 32),
            SmallButton.WithIcon("icons/about", OnInfoButtonDown, Tone.Blue).At(Side.TopLeft, 36, -68), new CloseButton(OnCloseButtonDown).At(Side.TopRight, -36, -68),
        ];
        _area = new PlayArea
        {
            Content =
            [
                new Picture(null, "Ground") { Inset = default, Color = Palette.Plum }, _qiroPassStepsPanel.ScrollRectMover,
                new Plate(FootGround, "Foot")
                {
                    AnchorMin = Side.BottomLeft, AnchorMax = Side.BottomRight, Pivot = Side.Bottom, Size = new(0, FootHeight),
                    Content = [_loyaltyPromotionController.Element],
                },
                new Plate(BarGround, "Bar")
                {
                    AnchorMin = Side.TopLeft, AnchorMax = Side.TopRight, Pivot = Side.Top, Offset = new(0, -HeaderHeight), Size = new(0, BarHeight),
                    Content = [_mainStepProgressController.Element, new Button("Cup", OpenInfo) { Size = new(150), Offset = new(-305, 0) }],
                },
                scenery, _fireworksParticles, _collectAllButton.At(Side.Bottom, 0, FootHeight + 30),
            ],
        };
    }

    /// <summary>The list of steps ends above the button, so that the first of them can be reached, too.</summary>
    private void ShowCollectAll(bool isShown)
    {
        _collectAllButton.Active = isShown;
        _qiroPassStepsPanel.ScrollRectMover.Inset = new(0, 0, HeaderHeight + BarHeight, FootHeight + (isShown ? CollectAllHeight : 0));
    }

    [Template(UIData.TemplateFolder + QiroPassScreens.Main), UIScreen]
    private static SceneObject Build()
    {
        var popUp = new QiroPassMainPopUp();
        return new Slot(QiroPassScreens.Main) { Inset = default, Content = [new Valley(), new Dim(), popUp._area, popUp] };
    }
}
