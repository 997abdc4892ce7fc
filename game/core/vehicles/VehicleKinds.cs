namespace Utils.Socials;

/// <summary>Networks on which the game has a page. Their names stand in remote keys.</summary>
public enum SocialTypeEnum { FACEBOOK = 0, TWITTER = 1, YOUTUBE = 2, INSTAGRAM = 3, TUMBLR = 4, WEIBO = 5, NONE = 6 }
