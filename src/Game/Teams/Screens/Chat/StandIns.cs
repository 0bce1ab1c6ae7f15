using Oravine.Game.Base.Foundation;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Teams.CardAlbums.Trading;
using Oravine.Game.Teams.Screens.Details;
using Oravine.Game.Teams.Screens.Popups;
using Oravine.Game.Teams.Service;
using Oravine.Game.Teams.Service.Cards;
using Oravine.Game.Teams.Service.Chat;
using Oravine.Game.Teams.Service.Lives;

#pragma warning disable

// What the page asks of the chat, until that is there. Delete this file then.
namespace Oravine.Game.Teams.Screens.Chat
{
    public sealed class TeamsChatView() : Element("Team chat")
    {
        public event Action<JoinRequestData>? ApproveRequested;
        public event Action<JoinRequestData>? DenyRequested;
        public event Action<string>? ReportRequested;
        public event Action<string, UserInfo?>? ProfileRequested;

        public Lives.TeamsLivesChatView LivesView { get; } = new();

        public void Initialize(
            ITeamsChatService chat, ITeamsService teams, ITeamsLivesService lives, Action<TeamsFloatingMessage> showFloatingMessage,
            TeamsMemberTooltipView reportTooltip, TeamsMemberActionsController? memberActions)
        { }

        public void InitializeCards(ITeamsCardsService cards, ICardsTeamTradingService album, Action<TeamCardRequest, UserInfo?> donate) { }
        public void SetVisible(bool visible) { }
        public void Report(string messageId) { }
        public void RenderJoinRequests() { }
    }
}

namespace Oravine.Game.Teams.Screens.Lives
{
    public sealed class TeamsLivesChatView
    {
        public void InitializeCards(
            ITeamsCardsService cards, ICardsTeamTradingService album, TeamsScreenPopupController popups, TeamsConfiguration configuration,
            Func<int> playerLevel, Action<TeamsFloatingMessage> showError)
        { }

        public void SetCardsVisible(bool visible) { }
    }
}

namespace Oravine.Game.Teams.Screens.Cards
{
    public sealed class TeamsCardDonationController(
        TeamsScreenPopupController popups, ITeamsCardsService cards, ICardsTeamTradingService album, IPlayerIconService icons,
        Func<CancellationToken?> pageToken, Action<TeamsFloatingMessage> showError) : IDisposable
    {
        public void Open(TeamCardRequest request, UserInfo? recipient) { }
        public void Dispose() { }
    }
}
