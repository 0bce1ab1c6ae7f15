namespace Oravine.Game.Teams.Service.Chat;

/// <summary>The text being written. A send that fails gives its text back, unless the player has typed, closed the chat or changed team since.</summary>
public sealed class TeamsChatDraft
{
    private int _revision;
    private int _session = -1;
    private int _visibility;

    public string Text { get; private set; } = "";

    public void Edit(string? text)
    {
        Text = text ?? "";
        _revision++;
    }

    public void SetSession(int session)
    {
        if (session == _session)
            return;

        _session = session;
        Edit("");
    }

    public void Hide()
    {
        _visibility++;
        Text = "";
    }

    public (string Text, int Revision, int Session, int Visibility) Take()
    {
        var taken = (Text, _revision, _session, _visibility);
        Text = "";
        return taken;
    }

    public bool Restore((string Text, int Revision, int Session, int Visibility) sent)
    {
        if ((sent.Revision, sent.Session, sent.Visibility) != (_revision, _session, _visibility) || Text.Length > 0)
            return false;

        Edit(sent.Text);
        return true;
    }
}
