using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards.Views.Generic;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Home.Social.InviteFriends.Opening;
using Oravine.Game.Home.Social.InviteFriends.Popup.Jobs;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Home.Social.InviteFriends.Popup;

/// <summary>What the look "main" in a theme's bundle builds on. It puts its pictures into "Scenery" and "Quillo".</summary>
internal static class InviteFriendsMainPopupTemplate
{
    private const float Width = 850;
    private const float AvatarSize = 190;
    private const float RewardSize = 118;

    [Template("InviteFriends/Main")]
    private static SceneObject Build()
    {
        var (bar, steps) = (new MissionBar(), Steps(out var step2));
        var description = Words("Description", 62);
        var end = Words("End of missions", 56, "INVITE_FRIENDS_ALL_DONE");
        var stageArea = new Slot("Story") { Size = new(Width, 232), Content = [steps, description, end] };
        description.Inset = end.Inset = default;

        // Rewards of the mission, below its bar.
        var (permanent, bonus, completed) = (RewardHolders.Row(RewardSize, 8), RewardHolders.Row(RewardSize, 8), Words("Completed", 46, "INVITE_FRIENDS_COMPLETED"));
        var rewards = new Row(76, "Rewards") { Content = [permanent.Element, bonus.Element], Dock = Side.Bottom, Offset = new(0, 34) };
        var handler = new InviteFriendsRewardsHandler(permanent, bonus, Plus);
        var (gift, tick) = (new Picture("icons/gift", "Gift") { Size = new(150) }, new Picture("icons/tick", "Tick") { Size = new(130), Active = false });
        var prize = new Slot("Prize") { Size = new(150), Content = [gift, tick] };
        var (friends, collectables) = (new Slot("Friends"), new Slot("Collectables"));
        completed.At(Side.Bottom, 0, 70);
        (completed.Size, completed.Active) = (new(600, 60), false);
        var mission = new Plate(Moulds.OutlinedCard, "Mission")
        {
            Size = new(Width, 330),
            Content =
            [
                bar.At(Side.TopLeft, 44, -44), prize.At(Side.TopRight, -26, -8), rewards, completed, handler,
                friends.At(Side.TopLeft, 44 + bar.Size.X / 2, -80), collectables.At(Side.Right, -100, 60),
            ],
        };

        var barScale = On(bar, new() { _ => bar.PunchScale(new(0.08f), 0.3f, swings: 3) });
        var (instant, animation) = (new ProgressBarInstantJob(bar), new ProgressBarAnimationJob(bar));
        // The first stands in front of the others.
        var avatars = Enumerable.Range(0, InviteFriendsViewConfigurations.Default.MaximumAvatarCountToAnimate).Select(_ => Avatar(friends)).Reverse().ToList();
        // A picture of the theme's own lies over the place of the loaded one.
        var quillo = Avatar(friends, new Picture(null, "Quillo") { Inset = default });
        quillo.CloseFadeOutObject();
        ((Element)quillo.Owner).Offset = new(0, InviteFriendsViewConfigurations.Default.AvatarsVerticalPosition);
        var (creator, fly) = (new AvatarCreatorJob(avatars), new AvatarFlyAnimationJob(barScale));
        var story = new ProgressRewardAnimationsJob(animation, instant, handler)
        {
            GiftJump = On(prize, new() { _ => gift.PunchScale(new(0.25f), 0.4f, swings: 3) }),
            CheckMark = On(prize, new() { _ => { (gift.Active, tick.Active) = (false, true); }, _ => tick.PopIn() }),
            RewardToolTipClose = On(rewards, new() { _ => rewards.PopOut() }),
            RewardToolTipOpen = On(rewards, new() { _ => rewards.PopIn() }),
            ProgressBarScale = barScale, Collectables = collectables, MakeCollectables = MakeCollectables, CompletedText = completed,
        };

        var stage = new InviteFriendsStage(steps, friends, description, end, On(end, new() { _ => end.PopIn() }), tick, gift, completed);
        end.Active = description.Active = false;
        var (won, wonFlight) = (RewardHolders.Row(170), RewardHolders.Collectables(170));
        var wonArea = new Slot("Account reward") { Size = new(400, 200), Alpha = 0, Content = [won.Element] };
        var connected = new FacebookFriendJoinedJob(stage, instant)
        {
            RewardOpening = On(wonArea, new() { _ => wonArea.PopIn() }), RewardClosing = On(wonArea, new() { _ => wonArea.PopOut() }), Rewards = won, Collectables = wonFlight,
        };
        var (idle, joined) = (new IdleJob(stage, instant), new FriendsJoinedJob(stage, instant, creator, fly, story));
        var tutorial = new InviteFriendsMainPopupTutorialJob(stage, instant, fly, quillo, story);
        var blocker = new Slot("Blocker") { Inset = default, CatchesTaps = true, Tappable = true, Active = false };
        var scheduler = new InviteFriendsJobScheduler(joined, idle, connected, tutorial, blocker);

        // What friends bring who connect an account, and the button to do so oneself.
        var (extra, accountRewards) = (Words("Extra", 38, "INVITE_FRIENDS_EXTRA"), RewardHolders.Row(96, 4));
        (extra.Inset, extra.Style) = (new(36, 548, 18, 30), Lettering.Plain(38) with { Align = Engine.Text.TextAlign.Left, AutoSize = true });
        var accountButton = new SmallButton(Text.Of("invite_friends_popup_fb_login", "Login"), tone: Tone.Blue, icon: "icons/login") { Name = "Account", Size = new(290, 118) };
        var account = new Plate(Moulds.Card, "Account card")
        {
            Size = new(Width, 160), Content = [extra, accountRewards.Element.At(Side.Left, 330, 6), accountButton.At(Side.Right, -22, 6)],
        };

        var timeLeft = Pill.Timer();
        timeLeft.Name = "Time left";
        var share = new BigButton(Text.Of("INVITE_FRIENDS_SHARE")) { Name = "Share" };
        var view = new InviteFriendsMainPopup
        {
            FacebookButton = new(accountButton), NativeInviteButton = share, ExtraRewardHolder = extra, FacebookRewardHolder = accountRewards.Element,
            FacebookRewardsHolderView = accountRewards, JobScheduler = scheduler, RewardsHandler = handler, Step2Text = step2, TimeLeft = timeLeft,
        };
        var root = MessageLayout.BuildWithScenery(view, "InviteFriends", Text.Of("INVITE_FRIENDS"), view.ClosePopup, "headers/team", [stageArea, mission, account, share]);
        root.GetBelow<Panel>()!.Content = [timeLeft.At(Side.Top, 14, -400), wonArea.At(Side.Top, 0, -190), wonFlight.Element.At(Side.Top, 0, -230)];
        root.Content = [instant, animation, creator, fly, story, idle, joined, connected, tutorial, view.FacebookButton, new CountdownLabel(timeLeft), scheduler, blocker];
        return root;
    }

    private static Row Steps(out LocalizedText second)
    {
        second = Caption("");
        return new(20, "Steps")
        {
            Inset = default,
            Content = [Step("icons/mail", Caption("INVITE_FRIENDS_STEP_1")), Step("icons/star", second), Step("icons/gift", Caption("INVITE_FRIENDS_STEP_3"))],
        };

        static Plate Step(string icon, Label caption) => new(Moulds.Card, "Step")
        {
            Size = new((Width - 40) / 3, 232), Content = [new Picture(icon) { Size = new(112), KeepShape = true }.At(Side.Top, 0, -14), caption],
        };

        static LocalizedText Caption(string key) => new(key == "" ? default : Text.Of(key), "Caption")
        {
            Inset = new(14, 14, 128, 18), Style = Lettering.Plain(34) with { Weight = Engine.Text.FontWeight.Black, AutoSize = true }, Color = Palette.Plum,
        };
    }

    private static InviteFriendsAvatarComponent Avatar(Slot row, params ReadOnlySpan<SceneItem> picture)
    {
        var image = new AsyncImage("Picture") { AnchorMin = new(0.088f), AnchorMax = new(0.912f), Content = picture };
        var shade = new Plate(new(Palette.Shade) { Radius = 30 }, "Shade") { AnchorMin = new(0.08f), AnchorMax = new(0.92f) };
        var sparkle = new Picture("icons/sparkle", "Sparkle") { Size = new(AvatarSize), Alpha = 0 };
        var face = new Slot("Face") { Size = new(AvatarSize), Alpha = 0, Content = [image, new Picture("frames/normal") { Inset = default }, shade] };
        var slide = new Slot("Slide") { Content = [face, sparkle] };
        var (flight, punch) = (new Scenario { UncancelTokenOnPlay = true }, new Scenario { UncancelTokenOnPlay = true });
        var avatar = new InviteFriendsAvatarComponent(image, slide, shade) { FlyScenario = flight, PunchParticles = punch };
        row.Add(new Slot("Avatar") { Content = [slide, flight, punch, avatar] });

        var way = -InviteFriendsViewConfigurations.Default.AvatarsVerticalPosition;
        flight.Add(_ => { face.Offset = Vector2.Zero; });
        flight.Add(_ => face.PopIn());
        flight.Add(_ => Tween.Call(0.35f).Of(face));
        flight.Add(_ => avatar.OnFlyAnimationStart());
        flight.Add(_ => { face.ScaleTo(0.45f, 0.55f).Ease(Ease.InQuad); });
        flight.Add(_ => face.SlideTo(new(0, way), 0.55f).Ease(Ease.InBack));
        flight.Add(_ => avatar.OnFlyAnimationEnd());
        flight.Add(_ => face.FadeTo(0, 0.12f));
        punch.Add(_ => { (sparkle.Offset, sparkle.Scale, sparkle.Alpha) = (new(0, way), new(0.4f), 1); });
        punch.Add(_ => { sparkle.FadeTo(0, 0.4f); });
        punch.Add(_ => sparkle.ScaleTo(1.5f, 0.4f).Ease(Ease.OutQuad));
        return avatar;
    }

    private static LocalizedText Words(string name, float size, string key = "") => new(key == "" ? default : Text.Of(key), name)
    {
        Style = Lettering.Plain(size) with { Weight = Engine.Text.FontWeight.Black, AutoSize = true }, Color = Palette.Plum,
    };

    private static Label Plus() => new("+", "Plus") { IgnoreLayout = true, Size = new(44, 80), Style = Lettering.Heavy(64), Color = Palette.Lilac, Anchor = Side.Left, Offset = new(-44, 0) };

    private static CollectablesViewWithSeparator MakeCollectables()
    {
        var row = new Row(8, "Flying rewards") { IgnoreLayout = true };
        var view = new CollectablesViewWithSeparator(new(() => CollectableEntityWrapperView.Rising(RewardSize), row) { InstantiateWithInjection = true }, Plus);
        row.Add(view);
        return view;
    }

    private static Scenario On(SceneObject owner, Scenario scenario)
    {
        scenario.UncancelTokenOnPlay = true;
        owner.Add(scenario);
        return scenario;
    }

    // A cosmetic shows itself wherever rewards are shown.
    [Template(RewardLooks.Folder + "avatar.frame.berry")]
    private static SceneObject BerryFrame() => RewardLooks.Currency("frames/berry");

    /// <summary>Follows the countdown of the bonus event.</summary>
    private sealed class CountdownLabel(Pill pill) : Component
    {
        private TimeCountersHandler _counters = null!;

        [Inject]
        public void Inject(TimeCountersHandler counters) => _counters = counters;

        protected override void OnStart()
        {
            var timer = TimerViewWithEnd.On(pill);
            if (_counters.TryGetTimeCounterProvider(InviteFriendsLiveOpTimeCounterProvider.CounterId, out var timeLeft))
                timer.BindTimer(timeLeft);
        }
    }
}
