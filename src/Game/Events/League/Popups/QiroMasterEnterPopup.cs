/*
 * Shows the league's gate and lets the player through. Activate times the entrance: first the
 * title letter by letter, then the description, and only then can the button be pressed. A press
 * checks the connection; if that fails the pop-up closes, otherwise CompleteFlow lets the opener
 * go on while the gate stays up. The gate closes with its long animation when
 * QiroMasterEnterAnimationStartSignal arrives. One animator drives doors, zoom and fading, and a
 * helper component writes the title and tells how long that takes.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Events.League.Popups;

/// <summary>The gate through which a player enters the league. Its opener goes on when the button is pressed.</summary>
public sealed class QiroMasterEnterPopup : PopUp
{
    public const string Name = "QiroMasterEnterPopup";

    private const float DescriptionFadeDuration = 0.7f;
    /// <summary>
    /// Length of the clip, of the background's fade and of the wait before closing, so the three
    /// end together.
    /// </summary>
    private const float EnterSeconds = 7.017f;
    /// <summary>
    /// 76 degrees in radians. The cosine is about 0.24, so an open door keeps roughly a quarter of
    /// its width.
    /// </summary>
    private const float WidestOpen = 76 * MathF.PI / 180;
    private const string Idle = "QiroGate_Idle";
    private const string Enter = "EnterAnimation";

    private readonly Slot _gateObject = new("Gate") { Size = new(900, 1080) };
    private readonly Slot _uiCanvas = new("Texts and buttons") { Inset = default, Active = false };
    private readonly QiroMasterCurvedText _curvedText = new();

    // On a ground of its own: the lobby's play button stands behind it.
    private readonly Plate _description = new(Moulds.Pill with { Radius = 60 }, "Description")
    {
        Size = new(960, 116), Content = [new Label(Text.Of("LEAGUE_ENTER_INFO")) { Inset = new(30, 30, 6, 12), Style = Lettering.Plain(50) }],
    };

    private readonly BigButton _enterButton;
    private readonly Animator _animator;
    private IConnectionCheckService _connection = null!;
    private IInternetReachabilityService _internet = null!;

    private QiroMasterEnterPopup()
    {
        _enterButton = new(Text.Of("LEAGUE_ENTER"), OnQiroMasterEnter);
        var doors = new Slot("Doors") { Size = new(420, 806), Offset = new(0, -117) };
        // Both doors pivot on their own left edge. The turn of -1 mirrors the right one, so that
        // it reaches inwards from the right side and the hinges lie outside.
        var (left, right) = (Door(Side.Left, 1), Door(Side.Right, -1));
        doors.Content = [left, right];
        _gateObject.Content = [new Picture("league/gate") { Inset = default, KeepShape = true }, doors];
        // Idle opens the doors to a share of 0.22 and back within 2 seconds, about 17 degrees.
        // Enter opens them fully by 2.8 s while the gate grows to 1.2, then zooms to 3.4; from 5.6
        // s on the gate fades out.
        _animator = new Animator()
            .Add(new Clip(Idle, 2, loops: true).Track("", new(new(0, 0), new(1, 0.22f), new(2, 0)), (_, share) => Open(share)))
            .Add(new Clip(Enter, EnterSeconds)
                .Track("", new(new(0, 0), new(0.4f * EnterSeconds, 1), new(EnterSeconds, 1)), (_, share) => Open(share))
                .Track("", new(new(0, 1), new(0.4f * EnterSeconds, 1.2f), new(EnterSeconds, 3.4f)), (gate, scale) => gate.Scale = new(scale))
                .Track("", new(new(0, 1), new(0.8f * EnterSeconds, 1), new(EnterSeconds, 0)), (_, alpha) => _gateObject.Alpha = alpha));
        _gateObject.Add(_animator);

        // A door turns on its hinges, and even wide open is still seen.
        void Open(float share)
        {
            // Share 0 gives the full width of 1. The minus for the right door keeps it mirrored.
            var width = MathF.Cos(share * WidestOpen);
            (left.Scale, right.Scale) = (new(width, 1, 1), new(-width, 1, 1));
        }
    }

    public override string GetName() => Name;

    [Inject]
    public void Inject(IConnectionCheckService connection, IInternetReachabilityService internet) => (_connection, _internet) = (connection, internet);

    public override void Activate(ScreenArguments? screenArguments)
    {
        // Clears the title before the pop-up is shown, so that the text of an earlier showing
        // doesn't flash up.
        _curvedText.Prepare();
        base.Activate(screenArguments);
        // The next lines undo what an earlier showing left behind: the enter clip ends with the
        // gate at scale 3.4 and alpha 0, and the button was usable.
        _enterButton.Interactable = false;
        _description.Alpha = 0;
        (_gateObject.Scale, _gateObject.Alpha) = (Vector3.One, 1);
        var at = AnimData.PopUpPanelEnterDuration;
        Sequence!.InsertCallback(at, _curvedText.Activate);
        // The title's length sets the rest. If the panel takes 0.5 s and the title 1.5 s, the
        // description starts at 2 s and the button wakes at 2.7 s.
        at += _curvedText.GetAnimationDuration();
        Sequence!.Insert(at, _description.FadeTo(1, DescriptionFadeDuration));
        Sequence!.InsertCallback(at + DescriptionFadeDuration, () => _enterButton.Interactable = true);
        (_gateObject.Active, _uiCanvas.Active, _animator.Enabled) = (true, true, true);
        _animator.Play(Idle);
        UpdateAllSortOrderElements();
        SignalBus.Get<EnterQiroMasterFlowSignal>().Invoke(EnterQiroMastersFlowStep.PopupImpression);
    }

    public override void Deactivate(CloseScreenArguments closeScreenArguments) => DeactivateNow(closeScreenArguments);

    public override void DeactivateNow(CloseScreenArguments closeScreenArguments)
    {
        base.DeactivateNow(closeScreenArguments);
        (_gateObject.Active, _uiCanvas.Active, _animator.Enabled) = (false, false, false);
    }

    public void OnQiroMasterEnter()
    {
        SignalBus.Get<EnterQiroMasterFlowSignal>().Invoke(EnterQiroMastersFlowStep.PopupButtonClicked);
        // A connection view that is missing or shows nothing doesn't stop the player here; the
        // next check decides.
        if (_connection.ConnectionLostView?.TryShowInternetConnectionLostPopup("QiroMasterEnterPopup_OnQiroMasterEnter", null) == true)
        {
            OnCloseButtonDown();
        }
        else if (!_internet.IsConnected && !_connection.IsActive())
        {
            // Closing doesn't complete the flow, as CompletesOnClose is false, so the opener
            // doesn't go on without a connection.
            OnCloseButtonDown();
            UIContainer.Instance!.ScreenManager.OpenScreen("NoInternetConnectionPopUp", new NoInternetConnectionPopUpScreenArguments(null));
        }
        else
        {
            // The pop-up isn't closed here; it waits for the signal that starts the enter
            // animation.
            CompleteFlow();
        }
    }

    // The opener goes on only when the player enters.
    protected override bool CompletesOnClose => false;

    protected override void LateStart()
    {
        base.LateStart();
        Subscriptions.Of(this).On<QiroMasterEnterAnimationStartSignal>(ClosePopUpWithAnimation);
    }

    private static Picture Door(Vector2 side, float turn) =>
        new("league/gate-door", "Door") { Anchor = side, Pivot = Side.Left, Size = new(212, 806), Scale = new(turn, 1, 1) };

    private void ClosePopUpWithAnimation()
    {
        // The subscription doesn't depend on the pop-up being open, so the signal can arrive while
        // it is hidden.
        if (!IsShown)
            return;
        _animator.Play(Enter);
        // Takes the enter and close buttons away with the texts, so neither can be pressed during
        // the seven seconds of the animation.
        _uiCanvas.Active = false;
        BackGroundImage?.FadeTo(0, EnterSeconds).Unscaled().LinkTo(this);
        Tween.Call(EnterSeconds, OnCloseButtonDown).Unscaled().LinkTo(this);
    }

    [Template(UIData.TemplateFolder + Name), UIScreen]
    private static SceneObject Build()
    {
        var popUp = new QiroMasterEnterPopup();
        // The pop-in effect and the curved text must sit on the same label, because the latter
        // finds the former through its owner.
        var title = new Label(name: "Title") { Size = new(1050, 200), Style = Lettering.On(Tone.Yellow, 110), Content = [new TmpPopInEffect { CurveScale = 20 }, popUp._curvedText] };
        popUp._uiCanvas.Content =
        [
            title.At(Side.Top, 0, -260), popUp._description.At(Side.Bottom, 0, 424), popUp._enterButton.At(Side.Bottom, 0, 180), new CloseButton(popUp.OnCloseButtonDown).At(Side.TopRight, -36, -68),
        ];
        return new Slot(Name) { Inset = default, Content = [new Dim { Color = Palette.Dim.WithAlpha(0.88f) }, new PlayArea { popUp._gateObject, popUp._uiCanvas }, popUp] };
    }
}

/// <summary>The gate's name, which appears letter by letter along a curve.</summary>
public sealed class QiroMasterCurvedText : Component
{
    private TmpPopInEffect PopInText => Get<TmpPopInEffect>()!;

    private string CongratsMessage => $"{Text.Of("LEAGUE_NAME")}";

    public void Prepare() => PopInText.Clear();

    public void Activate() => PopInText.StartWithString(CongratsMessage);

    /// <summary>
    /// Letters start one after another and the last still needs its pop-up time: 10 letters at 0.05
    /// s with 0.3 s to pop up take 0.8 s. It measures the same message that Activate writes, so the
    /// steps timed after it fit.
    /// </summary>
    public float GetAnimationDuration() => CongratsMessage.Length * PopInText.LetterChangeTime + PopInText.LetterPopUpTime;
}
