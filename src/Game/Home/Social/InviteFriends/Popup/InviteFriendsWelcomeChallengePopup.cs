using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Home.Social.InviteFriends.Backend;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Tutorials;

namespace Oravine.Game.Home.Social.InviteFriends.Popup;

/// <summary>Greets an invited player with the gift that waits at a level, and hands it over once the level is reached.</summary>
public sealed class InviteFriendsWelcomeChallengePopup : PopupViewBase, IPopupDataInitializable<InviteFriendsWelcomeChallengeViewData>
{
    private static readonly Words WelcomeWords = new(
        ("invite_friends_invitee_welcome_title", "Welcome!"), ("invite_friends_invitee_welcome_challenge_body_1", "free gift"),
        ("invite_friends_invitee_welcome_challenge_body_2", "by reaching level {0}"), ("invite_friends_invitee_welcome_cta", "Let's go!"));

    private static readonly Words MetWords = new(
        ("invite_friends_invitee_challenge_met_header", "Welcome Gift!"), ("invite_friends_invitee_challenge_met_body_1", "free gift!"),
        ("invite_friends_invitee_challenge_met_body_2", "You reached your goal!"), ("invite_friends_invitee_challenge_met_cta", "Claim"));

    private readonly TaskCompletionSource _popupClose = new();
    private IInviteFriendsRewardClaimService _rewardClaimService = null!;
    private TutorialsDataModel _tutorialsDataModel = null!;
    private InviteFriendsWelcomeChallengeViewData _viewData = null!;
    private bool _isClosing;

    public required RewardsHolderViewBase Rewards { get; init; }

    public required LocalizedText BodyText1 { get; init; }

    public required LocalizedText BodyText2 { get; init; }

    public required ScenarioBase HideWithoutClosingScenario { get; init; }

    /// <summary>Ends when the pop-up is gone and the gift is the player's.</summary>
    public Task PopupCloseTask => _popupClose.Task;

    private Label Header => Owner.GetBelow<Headline>(inactive: true)!.Label;

    private Label Cta => Owner.GetBelow<BigButton>(inactive: true)!.Label;

    [Inject]
    public void Inject(IInviteFriendsRewardClaimService rewardClaimService, TutorialsDataModel tutorialsDataModel) =>
        (_rewardClaimService, _tutorialsDataModel) = (rewardClaimService, tutorialsDataModel);

    public void Initialize(InviteFriendsWelcomeChallengeViewData data)
    {
        _viewData = data;
        Rewards.SetRewards(data.Rewards);
        _tutorialsDataModel.SetMetaData(InviteFriendsConst.InviteFriendsTutorialId, InviteFriendsConst.WelcomedMark, true);
        SetupLocalization();
        SignalBus.Get<InviteFriendsWelcomeChallengeImpressionSignal>().Invoke(new(data));
    }

    public void ClosePopupButton() => ClosePopup("X");

    public void OkButton() => ClosePopup(_viewData.CanClaimRewards ? "Claim" : "Let's Go!");

    protected override void OnDestroy() => _popupClose.TrySetResult();

    private void SetupLocalization()
    {
        var words = _viewData.CanClaimRewards ? MetWords : WelcomeWords;
        (Header.Text, Cta.Text) = (Text.Of(words.Header.Key, words.Header.Default), Text.Of(words.Cta.Key, words.Cta.Default));
        BodyText1.SetLocalization(words.Body1.Key, words.Body1.Default);
        BodyText2.SetLocalization(words.Body2.Key, words.Body2.Default, _viewData.CanClaimRewards ? [] : [_viewData.ChallengeLevel]);
    }

    // Each close claims, so there is only one.
    private void ClosePopup(string buttonType)
    {
        if (_isClosing)
            return;
        _isClosing = true;
        SignalBus.Get<InviteFriendsWelcomeChallengeClickedSignal>().Invoke(new(buttonType, _viewData));
        ClosePopupAsync().Forget(InviteFriendsConst.InviteFriendsErrorTag);
        SignalBus.Get<InviteFriendsWelcomeChallengeClosedSignal>().Invoke(new(_viewData));
    }

    private async Task ClosePopupAsync()
    {
        try
        {
            await HideWithoutClosingScenario.ExecuteCommandsSafe();
            if (_viewData.CanClaimRewards)
                await _rewardClaimService.ClaimRewardsQueuedForInviteeChallenge(_viewData.EventId, _viewData.Rewards);
            await CloseAsync();
        }
        finally
        {
            _popupClose.TrySetResult();
        }
    }

    [Template("WelcomeChallengePopup")]
    private static SceneObject Build()
    {
        var (hide, rewards) = (new Scenario(), RewardHolders.Row(200));
        var (body1, body2) = (Line("Gift", 74, Tone.Red.Lip), Line("Goal", 54, Palette.Plum));
        var view = new InviteFriendsWelcomeChallengePopup { Rewards = rewards, BodyText1 = body1, BodyText2 = body2, HideWithoutClosingScenario = hide };
        var button = new BigButton(Text.Of("CONTINUE"), view.OkButton) { Name = "Main" };
        var root = MessageLayout.BuildWithScenery(view, "WelcomeChallenge", Text.Of("INVITE_FRIENDS"), view.ClosePopupButton, "headers/team", [body1, rewards.Element, body2, button]);
        // The tree house is what one is invited to.
        root.GetBelow<SceneryHeader>()!.Shift = -150;
        hide.Add(_ => { root.GetBelow<Dim>()!.FadeTo(0, 0.15f); });
        hide.Add(_ => root.GetBelow<Panel>()!.PopOut());
        root.Add(hide);
        return root;

        static LocalizedText Line(string name, float size, Engine.Graphics.Color color) =>
            new(default, name) { Size = new(820, 0), FitHeight = true, Style = Lettering.Plain(size) with { Weight = Engine.Text.FontWeight.Black }, Color = color };
    }

    private sealed record Words((string Key, string Default) Header, (string Key, string Default) Body1, (string Key, string Default) Body2, (string Key, string Default) Cta);
}
