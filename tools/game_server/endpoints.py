"""The path of every request, and whether it needs a login. This list isn't copied from the game's: differences between
the two show mistakes."""

OPEN = {
    'CGetConfig': ('GET', '/client_config'),
    'CSendEvents': ('POST', '/bi'),
    'CLogin': ('POST', '/api/account/login'),
    'CListAnnouncements': ('GET', '/announcement'),
}
AFTER_LOGIN = {
    'CHeartBeat': ('GET', '/api/heart_beat'),
    'CBindFacebook': ('POST', '/api/account/facebook'),
    'CUnbindFacebook': ('POST', '/api/account/facebook/logout'),
    'CBindEmail': ('POST', '/api/account/email'),
    'CUnbindEmail': ('POST', '/api/account/email/logout'),
    'CBindApple': ('POST', '/api/account/apple'),
    'CUnbindApple': ('POST', '/api/account/apple/logout'),
    'CInviteFinished': ('POST', '/api/account/invite_finished'),
    'CListInvited': ('GET', '/api/account/list_invited'),
    'CBindFirebase': ('POST', '/api/account/bind_firebase'),
    'CGetPlayerProperties': ('GET', '/api/account/player_properties'),
    'CGetTestGroups': ('GET', '/api/account/test_groups'),
    'CGetProfile': ('GET', '/api/profile'),
    'CCreateProfile': ('POST', '/api/profile'),
    'CUpdateProfile': ('PUT', '/api/profile'),
    'CSendUserComplainMessage': ('POST', '/api/user_complain'),
    'CListUserComplainMessage': ('GET', '/api/user_complain'),
    'CCheckUserComplainMessage': ('GET', '/api/user_complain/check'),
    'CListMail': ('GET', '/api/mail'),
    'CClaimMail': ('POST', '/api/mail/claim'),
    'CListGifts': ('GET', '/api/gift'),
    'CSendGifts': ('POST', '/api/gift/send'),
    'CClaimGifts': ('POST', '/api/gift/claim'),
    'CAskGifts': ('POST', '/api/gift/ask'),
    'CReplyGifts': ('POST', '/api/gift/reply'),
    'CClaimCoupon': ('POST', '/api/coupon/claim'),
    'CGetAdMediationConfigs': ('GET', '/api/ad_mediation'),
    'CGetActivities': ('GET', '/api/activity'),
    'CGetResActivities': ('GET', '/api/activity/res_activity'),
    'CGetActivityTimes': ('GET', '/api/activity/time_activity'),
    'CUploadFile': ('POST', '/api/helpers/upload_file'),
    'CGetBundles': ('GET', '/api/bundle_activity'),
    'CGetResBundles': ('GET', '/api/bundle_activity/res_bundles'),
    'CGetNewResBundles': ('GET', '/api/bundle_activity/new_res_bundles'),
    'CGetShopConfig': ('GET', '/api/shop'),
    'CGetSegmentationConfig': ('GET', '/api/segmentation_config'),
    'CListLeaderboard': ('GET', '/api/leaderboard'),
    'CGetLeaderboardMeInfo': ('GET', '/api/leaderboard/me'),
    'CListLeaderboardFriends': ('GET', '/api/leaderboard/friends'),
    'CUpdateLeaderboard': ('POST', '/api/leaderboard'),
    'CGetPersonas': ('GET', '/api/personas'),
}
NAMES = {place: name for group in (OPEN, AFTER_LOGIN) for name, place in group.items()}


def is_known(name):
    return name in OPEN or name in AFTER_LOGIN


def needs_login(name):
    return name in AFTER_LOGIN
