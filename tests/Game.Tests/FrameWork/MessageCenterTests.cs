namespace Game.Tests;

public sealed class MessageCenterTests : IDisposable
{
    const int Id = 10001;

    readonly List<string> calls = [];

    public void Dispose() => MessageCenter.Instance.Destroy();

    [Fact]
    public void Receivers_that_come_or_go_count_from_the_next_broadcast_and_a_throwing_one_ends_this_one()
    {
        MessageCenter.Register(Id, First);
        MessageCenter.Register(Id, Second);
        MessageCenter.Register(Id, Third);

        Assert.Throws<InvalidOperationException>(() => MessageCenter.Broadcast(Id, []));
        MessageCenter.UnRegister(Id, Second);
        MessageCenter.Broadcast(Id, []);
        MessageCenter.Instance.Destroy();
        MessageCenter.Broadcast(Id, []);

        Assert.Equal(["first", "second", "third", "fourth"], calls);
    }

    [Fact]
    public void A_receiver_registered_twice_runs_twice_until_one_registration_goes()
    {
        MessageCenter.Register(Id, Third);
        MessageCenter.Register(Id, Third);
        MessageCenter.Broadcast(Id, []);
        MessageCenter.UnRegister(Id, Third);
        MessageCenter.Broadcast(Id, []);
        Assert.Equal(3, calls.Count);
    }

    void First(object[] args)
    {
        calls.Add("first");
        MessageCenter.UnRegister(Id, First);
        MessageCenter.Register(Id, Fourth);
    }

    void Second(object[] args)
    {
        calls.Add("second");
        throw new InvalidOperationException();
    }

    void Third(object[] args) => calls.Add("third");
    void Fourth(object[] args) => calls.Add("fourth");
}
