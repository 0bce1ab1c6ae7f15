using Oravine.Game.Teams.Service.Cards;

namespace Oravine.Game.Teams.Screens.Cards;

/// <summary>Keeps an answered request in the chat for as long as its thanks are shown.</summary>
public sealed class TeamsCardDonationFeedback
{
    private readonly Dictionary<string, Animation> _active = [];

    // Team mates' requests that were seen while they were open.
    private readonly HashSet<string> _observed = [];
    private readonly HashSet<string> _completed = [];

    /// <param name="StartedAt">In seconds of unscaled time.</param>
    public sealed record Animation(TeamCardRequest Request, float StartedAt);

    public bool IsAnimating => _active.Count > 0;

    public Animation? Find(string requestId) => _active.GetValueOrDefault(requestId);

    /// <summary>The requests that the chat should show.</summary>
    /// <param name="now">In seconds of unscaled time.</param>
    public List<TeamCardRequest> UpdateRequests(IReadOnlyList<TeamCardRequest>? requests, float now)
    {
        var shown = new List<TeamCardRequest>();
        var listed = new HashSet<string>();
        foreach (var request in requests ?? [])
        {
            listed.Add(request.Id);
            if (request.Own || IsShown(request, now))
                shown.Add(request);
        }

        // A request that has left the backend's list stays until its thanks are over.
        shown.AddRange(_active.Values.Where(animation => !listed.Contains(animation.Request.Id)).Select(animation => animation.Request));
        return shown;
    }

    /// <summary>Ends the thanks that have been shown for so many seconds. Their requests are not shown again.</summary>
    public void CompleteAfter(float seconds, float now)
    {
        foreach (var (id, animation) in _active)
        {
            if (now - animation.StartedAt >= seconds && _active.Remove(id))
                _completed.Add(id);
        }
    }

    public void Clear()
    {
        _active.Clear();
        _observed.Clear();
        _completed.Clear();
    }

    private bool IsShown(TeamCardRequest request, float now)
    {
        if (_completed.Contains(request.Id))
            return false;
        if (_active.TryGetValue(request.Id, out var animation))
        {
            _active[request.Id] = animation with { Request = request };
            return true;
        }

        if (!request.IsDonated)
        {
            _observed.Add(request.Id);
            return true;
        }

        if (!_observed.Contains(request.Id))
        {
            _completed.Add(request.Id);
            return false;
        }

        _active[request.Id] = new(request, now);
        return true;
    }
}
