using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.SeasonPass.ViewData;

namespace Oravine.Game.Events.SeasonPass.Views;

/// <summary>The perks that buying the pass brings, each with its name, and the rewards that come at once.</summary>
public sealed class OfferRewardsView : Component
{
    private readonly PerkCard _ticket = new(QiroPassLiveOpConst.DailyPuzzleTicketPerk, "PASS_PERK_TICKET");
    private readonly PerkCard _goldenAvatar = new(QiroPassLiveOpConst.GoldenAvatarPerk, "PASS_PERK_FRAME");
    private readonly PerkCard _lives = new(QiroPassLiveOpConst.UpgradeLivesPerk, "PASS_PERK_LIVES");
    private readonly RewardsHolderView _rewardsHolderView = RewardHolders.Row(170, 30);
    private readonly Plate _atOnce;

    public OfferRewardsView()
    {
        var rewards = new Row(40, "At once") { Inset = new(20, 20, 0, 14), Content = [new Picture("icons/plus") { Size = new(72), Color = Palette.Caption }, _rewardsHolderView.Element] };
        _atOnce = new(Moulds.Card, "Rewards") { Size = new(860, 216), Content = [rewards] };
        Element = new Column(24, "Perks") { Content = [new Row(20) { Content = [_ticket, _goldenAvatar, _lives] }, _atOnce, this] };
    }

    public Element Element { get; }

    public void SetRewards(QiroPassOfferRewardsViewData? data)
    {
        if (data is not { Perks: { } perks })
            return;
        foreach (var card in (PerkCard[])[_ticket, _goldenAvatar, _lives])
            card.Show(perks.Contains(card.Perk), data.PerksAssets?.GetValueOrDefault(card.Perk));
        _atOnce.Active = data.Rewards != null;
        _rewardsHolderView.SetRewards(data.Rewards);
    }
}

/// <summary>One perk on violet rays, with its name.</summary>
internal sealed class PerkCard : Plate
{
    private const float Frame = 14;

    private readonly Picture _picture = new(null, "Perk") { Dock = Side.Top, Offset = new(0, -24), Size = new(200), KeepShape = true };

    public PerkCard(string perk, string name) : base(Moulds.GoldFrame, perk)
    {
        (Perk, Size) = (perk, new(272, 340));
        Content =
        [
            new Plate(Moulds.VioletRays, "Rays") { Inset = new(Frame, Frame, Frame, Frame + Moulds.GoldFrame.Lip) }, _picture,
            new Label(Text.Of(name), "Name") { Dock = Side.Bottom, Offset = new(0, 32), Size = new(232, 92), Style = Lettering.Edged(36) with { Wrap = true } },
        ];
    }

    public string Perk { get; }

    public void Show(bool isGranted, Sprite? picture)
    {
        Active = isGranted;
        if (picture != null)
            _picture.Show(picture);
    }
}
