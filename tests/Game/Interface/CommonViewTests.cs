using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Formatters;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Haptics;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Home.Lobby.Settings;
using Oravine.Game.Base.Localization;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Tests.Interface;

public sealed class CommonViewTests : IDisposable, ISoundManager, ITutorialManager
{
    private readonly HeadlessHost _host = new();
    private readonly Container _container = new();
    private readonly List<string> _events = [];

    public CommonViewTests()
    {
        _container.Instance<ISoundManager>(this);
        _container.Instance<ITutorialManager>(this);
        _container.Single<VibrationManager>().AsInterfaces();
        _container.Install<LocalizationInstaller>();
        _container.Single<TimeFormatterFactory>();
        _container.Single<SettingsNotification>().AsInterfaces();
        _container.Start();
    }

    public void Dispose()
    {
        _container.Dispose();
        _host.Dispose();
    }

    [Fact]
    public void A_button_is_heard_and_leads_the_tutorial_on_only_when_the_finger_ends_on_it()
    {
        var feedback = _container.Create<InteractiveButtonController>();
        feedback.InitializeAsync();
        var button = Stage.Add(new Button("Go") { Size = new(200) });
        var (on, off) = (Display.Size / 2, Display.Size / 2 + new Vector2(300, 0));

        _host.Press("Go");
        Assert.Equal(["ButtonDown", "step"], _events);
        _events.Clear();
        Move(on, off);
        Assert.Equal(["ButtonDown"], _events);
        _events.Clear();
        Move(on, off, on);
        Assert.Equal(["ButtonDown", "step"], _events);
        _events.Clear();
        button.Interactable = false;
        _host.Press("Go");
        feedback.DeinitializeAsync();
        button.Interactable = true;
        _host.Press("Go");
        Assert.Empty(_events);

        void Move(params Vector2[] way)
        {
            RawInput.Add(new(InputKind.TouchBegan, way[0]));
            foreach (var place in way)
                RawInput.Add(new(InputKind.TouchMoved, place));
            _host.Step();
            RawInput.Add(new(InputKind.TouchEnded, way[^1]));
            _host.Run(0.1);
        }
    }

    [Fact]
    public void A_bar_shows_a_count_and_nothing_of_nothing_is_empty()
    {
        var (fill, count, tip) = (new Picture { Mode = PictureMode.Filled }, new Label(), new Slot());
        var bar = new CommonProgressBar { ProgressImageAlternative = fill, ProgressCountText = count, ProgressBarTip = tip, RemappedStartValue = 0.25f, RemappedEndValue = 0.75f };
        Stage.Add(new Slot { Content = [fill, count, tip, bar] });
        bar.SetRatio(5, 10);
        Assert.Equal((0.5f, "5/10", 180), (fill.FillAmount, count.Shown, MathF.Round(tip.EulerAngles.Z)));
        bar.SetRatio(0, 0);
        Assert.Equal((0.25f, ""), (fill.FillAmount, count.Shown));

        _host.Finish(bar.PlayAnimation(2, 8, 10, 0.5f));
        Assert.Equal("8/10", count.Shown);
        bar.PlayAnimationCountdown(1, 2);
        Assert.Equal(0.5f, fill.FillAmount);
        _host.Run(1.1);
        Assert.Equal(0.25f, fill.FillAmount);
    }

    [Fact]
    public void A_timer_counts_while_it_is_seen_and_can_end_in_a_word()
    {
        var time = new BindableProperty<TimeSpan> { Value = TimeSpan.FromSeconds(65) };
        var text = new LocalizedText();
        var timer = new TimerViewWithEnd(text, TimeFormatterKind.CooldownFormatter)
        {
            ScenarioToPlayOnEnd = Tells("end"), ScenarioToPlayOnResume = Tells("resume"),
        };
        var view = Stage.Add(new Slot { Content = [text, timer, new Slot { timer.ScenarioToPlayOnEnd }, new Slot { timer.ScenarioToPlayOnResume }] });
        timer.BindTimer(time);
        Assert.Equal("01:05", text.Shown);
        view.Active = false;
        time.Value = TimeSpan.FromSeconds(30);
        Assert.Equal("01:05", text.Shown);
        view.Active = true;
        Assert.Equal("00:30", text.Shown);
        time.Value = TimeSpan.FromSeconds(0.5);
        time.Value = TimeSpan.Zero;
        Assert.Equal("Finished", text.Shown);
        time.Value = TimeSpan.FromSeconds(10);
        _host.Step();
        Assert.Equal(("00:10", "end resume"), (text.Shown, string.Join(' ', _events)));

        // A timer that was over from the first can count as well.
        var late = new BindableProperty<TimeSpan>();
        var pill = Stage.Add(Pill.Timer());
        TimerViewWithEnd.On(pill).BindTimer(late);
        Assert.Equal("Finished", pill.Label.Shown);
        late.Value = TimeSpan.FromSeconds(65);
        Assert.Equal("01:05", pill.Label.Shown);
    }

    [Fact]
    public void A_sale_badge_that_is_taken_back_early_stays_away()
    {
        var badge = new Slot("Badge");
        var animator = new SaleBadgeAnimator(badge)
        {
            InScenario = new Scenario { new Pause(0.2) { WaitForComplete = true } }, OutScenario = new Scenario { new Pause(0.1) { WaitForComplete = true } }, IdleScenario = Tells("idle"),
        };
        Stage.Add(new Slot { Content = [badge, animator, new Slot { animator.InScenario }, new Slot { animator.OutScenario }, new Slot { animator.IdleScenario }] });
        animator.SetShown(false);
        Assert.False(badge.Active);
        animator.SetShown(true);
        animator.SetShown(true);
        _host.Run(0.1);
        animator.SetShown(false);
        _host.Run(0.5);
        Assert.Equal((false, 0), (badge.Active, _events.Count));
        animator.SetShown(true);
        _host.Run(0.5);
        Assert.Equal((true, "idle"), (badge.Active, string.Join(' ', _events)));
    }

    [Fact]
    public void Marks_on_the_settings_add_up()
    {
        var marks = _container.Resolve<ISettingsNotification>();
        marks.SetNotificationMark(SettingsButton.InvitePartner, 2);
        var text = new Label();
        var view = new SettingsNotificationMarkView(SettingsButton.All, text)
        {
            DisplayGeneralMark = Tells("dot"), DisplayNumberMark = Tells("number"), HideMark = Tells("none"),
        };
        Stage.Add(new Slot { Content = [text, view, new Slot { view.DisplayGeneralMark }, new Slot { view.DisplayNumberMark }, new Slot { view.HideMark }] });
        marks.SetNotificationMark(SettingsButton.None, 3);
        Assert.Equal("5", text.Shown);
        marks.RemoveNotificationMark(SettingsButton.None);
        marks.SetNotificationMark(SettingsButton.InvitePartner);
        marks.RemoveNotificationMark(SettingsButton.InvitePartner);
        _host.Step();
        Assert.Equal("number number number dot none", string.Join(' ', _events));
    }

    void ISoundManager.PlaySoundFx(SoundFxType soundFxType, float delay) => _events.Add(soundFxType.ToString());

    void ISoundManager.StopSoundFx(SoundFxType soundFxType) { }

    void ISoundManager.PlaySoundFxWithPitch(SoundFxType soundFxType, float pitchValue) { }

    void ITutorialManager.ActivateRoomTutorial() { }

    void ITutorialManager.ActivateBoosterTutorial() { }

    void ITutorialManager.ActivateNextStep() => _events.Add("step");

    private Scenario Tells(string what) => new() { _ => _events.Add(what) };

    private sealed class Pause(double seconds) : BaseCommand
    {
        public override Task Execute() => Wait.Seconds(seconds);
    }
}
