namespace Oravine.Game.Teams.Service.Lives;

/// <summary>The button for free lives on a pop-up that offers lives.</summary>
/// <param name="preferBankWhenOutOfLives">For who can't play, free lives stand in the place of the ones for coins.</param>
/// <param name="source">Where the player came from, for analytics.</param>
public sealed class TeamsLivesRefillController(
    ITeamsLivesService lives, Action<TeamsLivesRefillState> render, Action collected, Action openBank, bool preferBankWhenOutOfLives,
    Func<bool> canUseLives, string source) : IDisposable
{
    private bool _isActive;
    private bool _allowBulkUse;
    private int _lastCollectable;
    private bool _lastCanUseLives;

    /// <summary>Lives came or went without the service's doing.</summary>
    public bool NeedsRefresh => _isActive
        && ((_allowBulkUse && lives.IsAvailable && lives.CollectableCount != _lastCollectable)
            || (preferBankWhenOutOfLives && canUseLives() != _lastCanUseLives));

    public void Activate(bool allowBulkUse)
    {
        Dispose();
        (_isActive, _allowBulkUse, _lastCollectable) = (true, allowBulkUse, -1);
        lives.Changed += Refresh;
    }

    public void Dispose()
    {
        _isActive = false;
        lives.Changed -= Refresh;
    }

    public void Refresh()
    {
        if (!_isActive)
            return;
        _lastCollectable = lives.IsAvailable ? lives.CollectableCount : 0;
        _lastCanUseLives = canUseLives();
        var donations = lives.IsAvailable ? lives.Donations.Count : 0;
        render(new(lives.IsAvailable, _allowBulkUse, _lastCollectable, donations, preferBankWhenOutOfLives && !_lastCanUseLives));
    }

    /// <param name="completing">The pop-up has brought lives already and is closing.</param>
    public void Click(bool completing)
    {
        if (completing || !_isActive || !lives.IsAvailable)
            return;
        if (!_allowBulkUse || lives.CollectableCount < 1)
            openBank();
        else if (lives.Collect(null, source, "outOfLives") > 0)
            collected();
        else
            Refresh();
    }
}
