/*
 * Presents three perk cards with one claim button, and announces the claim. Initialize tells each
 * card whether the data contains its perk and hooks up the button, and PopIn brings the cards in
 * one after another. A press unhooks the button and closes the pop-up; the claimed signal and the
 * reports follow once closing has finished.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Events.SeasonPass.ViewData;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Events.SeasonPass.Views;

/// <summary>Hands its perks to who has bought the pass. Only its button closes it.</summary>
public sealed class QiroPassPerksPopupView : PopupViewBase, IPopupDataInitializable<QiroPassPerksPopupViewData>
{
    private readonly BigButton _claimButton = new(Text.Of("PASS_CLAIM")) { Name = "Claim perks" };
    private readonly PerkCard _ticket = new(QiroPassLiveOpConst.DailyPuzzleTicketPerk, "PASS_PERK_TICKET");
    private readonly PerkCard _goldenFrame = new(QiroPassLiveOpConst.GoldenAvatarPerk, "PASS_PERK_FRAME");
    private readonly PerkCard _lives = new(QiroPassLiveOpConst.UpgradeLivesPerk, "PASS_PERK_LIVES");
    private QiroPassPerksPopupViewData _data = null!;

    public void Initialize(QiroPassPerksPopupViewData data)
    {
        // Without perks nothing is stored, hooked up or reported, so a press on the button has no
        // effect.
        if (data.Perks is not { } perks)
            return;
        _data = data;
        foreach (var card in (PerkCard[])[_ticket, _goldenFrame, _lives])
            card.Show(perks.Contains(card.Perk), data.PerksSprites?.GetValueOrDefault(card.Perk));
        _claimButton.Clicked += OnClaimButtonPressed;
        Report(QiroPassAnalyticsType.PerksPopupOpened, "");
    }

    protected override async Task PopIn()
    {
        foreach (var (order, card) in new[] { _ticket, _goldenFrame, _lives }.Index())
        {
            // Set to zero before the base pop-in starts, or the cards would show at full size
            // first. They start after 0.25, 0.40 and 0.55 seconds, and the last is done at 0.95.
            card.Scale = Vector3.Zero;
            card.ScaleTo(1, 0.4f).Ease(Ease.OutBack).Delay(0.25f + order * 0.15f);
        }

        await base.PopIn();
    }

    private void OnClaimButtonPressed()
    {
        // A second press does nothing.
        _claimButton.Clicked -= OnClaimButtonPressed;
        Claim().Forget(QiroPassLiveOpConst.Tag);
    }

    private async Task Claim()
    {
        if (IsDestroyed)
            return;
        // Awaited, so that whoever hears the claimed signal finds this pop-up already closed. If
        // closing throws, neither the signal nor the reports go out.
        await CloseAsync();
        SignalBus.Get<QiroPassPerksClaimedSignal>().Invoke(_data.Id);
        Report(QiroPassAnalyticsType.PerksPopupClicked, "claim_clicked");
        Report(QiroPassAnalyticsType.PerksPopupClosed, "claim_clicked");
    }

    private void Report(QiroPassAnalyticsType type, string clickSource) =>
        SignalBus.Get<QiroPassAnalyticsSignal>().Invoke(new(_data.Id, type, _data.Source, PageName: "", clickSource));

    [Template(PassLayout.Folder + "Perks")]
    private static SceneObject Build()
    {
        var view = new QiroPassPerksPopupView();
        return MessageLayout.BuildWithScenery(
            view, "Pass perks", Text.Of("PASS_PERKS"), onClose: null, "headers/pass",
            [PassLayout.Words("PASS_PERKS_TEXT"), new Row(20) { Content = [view._ticket, view._goldenFrame, view._lives] }, view._claimButton]);
    }
}
