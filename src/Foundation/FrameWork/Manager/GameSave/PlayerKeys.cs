namespace FrameWork;

// A device has an own account, in which it signs its player in by itself. He has gone over when he plays in another one, to which his platform's sign-in has led
// him. Then UserId names that account and OwnUserId the device's, until he signs out or the platform leads there no more.
//
//                  names, or says                             is written                                        without it
//   UserId         whose game is on the screen                with each merge with the cloud, and by whoever    nobody has been signed in yet
//                                                             goes over, comes back or enters a new account
//   OwnUserId      whom the device signs in by itself         when he goes over; deleted when he comes back     he hasn't gone over
//   PlatformPlayer who he was at his platform then            when he goes over                                 whoever is signed in there is taken for him
//   Deletion       who has asked for his deletion             before the server is asked; deleted when it       nobody waits for an answer
//                                                             has told, or when he plays on
//   FirstPull      whose records are untouched defaults       at a start without saves; deleted when the        the saves here are a player's own
//                                                             cloud's have come
//   Synced         no saves lie in the preferences any more   at the first start, and with each change of       an older release may have left some there
//                                                             accounts

/// <summary>The preferences that say who plays here.</summary>
public static class PlayerKeys
{
    public const string UserId = "norvek.storage.userId", OwnUserId = "norvek.device.userId", PlatformPlayer = "norvek.platform.playerId";
    public const string Deletion = "deletionPending", FirstPull = "cloudPullPending", Synced = "dataSynced";
}
