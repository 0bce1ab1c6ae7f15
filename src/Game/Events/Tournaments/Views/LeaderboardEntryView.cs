using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Cosmetics;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.Tournaments.ViewData;
using Oravine.Game.Home.Profile;
using Oravine.Game.Interface.Widgets.Avatars;

namespace Oravine.Game.Events.Tournaments.Views;

/// <summary>One row. A tap on it opens that player's profile.</summary>
public sealed class LeaderboardEntryView : Button
{
    private static readonly TextStyle GoldenName = Lettering.On(Palette.Plum, 48) with { Align = TextAlign.Left };

    private readonly TableRow _row = new();
    private readonly ProfileAvatarView _avatar;
    private readonly RewardsHolderView _rewardsHolder = RewardHolders.Single(130);
    private IPlayerIconService _icons = null!;
    private IPlayerUIPublicInfoService _playerInfo = null!;

    public LeaderboardEntryView() : base("Entry")
    {
        (Size, PressedScale, AnswersHover) = (new(1066, 162), 0.98f, false);
        _row.Avatar.Add(ProfileAvatarView.Make(122, out _avatar));
        _row.Prize.Add(_rewardsHolder.Element);
        Add(_row);
        Clicked += () =>
        {
            if (_row.Active && PlayerData != null)
                SignalBus.Get<TournamentLeaderboardEntryClickedSignal>().Invoke(PlayerData);
        };
    }

    public LeaderboardEntryModel? PlayerData { get; private set; }

    public int Rank => PlayerData?.rank ?? 0;

    [Inject]
    public void Inject(IPlayerIconService icons, IPlayerUIPublicInfoService playerInfo)
    {
        (_icons, _playerInfo) = (icons, playerInfo);
        Subscriptions.Of(_avatar).On<PlayerCosmeticsChangedSignal>(SetNameStyle);
    }

    public void SetData(LeaderboardEntryModel model, TooltipAnalyticData tooltipAnalyticData)
    {
        if (model.hUserId != PlayerData?.hUserId)
            _avatar.Show(_icons, model);
        if (model.rewardsData != PlayerData?.rewardsData)
            _rewardsHolder.SetRewards(model.rewardsData, tooltipAnalyticData with { Step = model.rank });
        PlayerData = model;
        SetNameStyle();
        SetHidden(model.hidden);
    }

    public void SetHidden(bool isHidden) => _row.Active = !isHidden;

    private void SetNameStyle()
    {
        if (PlayerData is not { } model)
            return;
        _row.Show(model.rank, Text.Plain(model.name), $"{model.accumulationPoints}", model.isPlayer);
        if (model.HasGoldenName(_playerInfo))
            (_row.PlayerName.Style, _row.PlayerName.Color) = (GoldenName, Palette.Yellow);
    }
}
